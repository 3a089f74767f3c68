/*
 * Draws a mesh with three things kept in stores: its CardMesh, the compiled program of its shader
 * and the textures of its material. The first two are looked up in the card store under the object
 * they were made from, and made when missing. BeginView has to come before Draw, which reads the
 * view and projection kept there.
 */
using System.Numerics;
using Ostrel.Drawing;
using Raylib_cs;
using Material = Ostrel.Drawing.Material;
using Mesh = Ostrel.Drawing.Mesh;

namespace Ostrel.Desktop;

/// <summary>Draws meshes with the shaders of their materials.</summary>
internal sealed class MeshPainter(CardStore store, Textures textures)
{
    private View _view;
    private Matrix4x4 _projection;

    public void BeginView(in View view, in Matrix4x4 projection) => (_view, _projection) = (view, projection);

    public void Draw(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
        if (mesh.Triangles.Length == 0)
        {
            return;
        }

        // A mesh not yet in the store gives null here, which differs from its version just as an
        // outdated copy does, so both cases lead to a new CardMesh.
        var triangles = store.TryGet<CardMesh>(mesh);
        if (triangles?.Version != mesh.Version)
        {
            triangles = store.Put(mesh, CardMesh.Create(store, mesh));
        }

        var shader = material.Shader;
        // Materials with the same shader share one program, so the uniforms are set anew for each
        // draw.
        var program = store.TryGet<CardProgram>(shader) ?? store.Put(shader, CardProgram.Compile(store, shader.Vertex, shader.Fragment));
        program.Use();
        program.Set("projection", _projection);
        program.Set("world", world);
        program.Set("eye", new Vector4(_view.Eye, 1), 3);
        program.Set("tint", new Vector4(tint.R, tint.G, tint.B, tint.A) / 255, 4);
        Apply(material, program);
        if (material.HasDepth && _view.HasDepth)
        {
            Rlgl.EnableDepthTest();
        }

        if (!material.IsTwoSided)
        {
            Rlgl.EnableBackfaceCulling();
        }

        triangles.Draw();
        // Both are switched off even if this draw left them off, so the next one starts from the
        // same state.
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
    }

    private void Apply(Material material, CardProgram program)
    {
        foreach (var (name, parts, value) in material.Values)
        {
            program.Set(name, value, parts);
        }

        foreach (var (name, value) in material.Matrices)
        {
            program.Set(name, value);
        }

        // Each page is fetched before the first is bound, so whatever fetching does to the slots
        // is over by then.
        foreach (var (_, page) in material.Pages)
        {
            textures.Get(page);
        }

        for (int i = 0; i < material.Pages.Count; i++)
        {
            textures.Bind(i, material.Pages[i].Page);
            program.SetSampler(material.Pages[i].Name, i);
        }
    }
}
