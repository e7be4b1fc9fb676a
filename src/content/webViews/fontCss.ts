import { FontManager } from '@/config/fonts/FontManager';
import { defaultFamilyCheck } from '@/config/fonts/typographies';

const textElements =
  'body, div, span, p, pre, ul, ol, li, meta, a, input, h1, h2, h3, h4, h5, h6, strong, em, i';

/** A page gets the font along: it finds none of those that the app has loaded. */
const sourceOf = (data: string) => `url("data:font/otf;charset=utf-8;base64,${data}") format("trueType")`;

function facesOf(family: string) {
  const wanted = defaultFamilyCheck(family.replace(/\s/g, '')) ?? '';
  const faces = Object.entries(FontManager.fontData).filter(([name]) => wanted && name.includes(wanted));
  return {
    names: faces.length > 0 ? faces.map(([name]) => name).join(',') : wanted,
    css: faces
      .map(([name, data]) => `@font-face { font-family: "${name}"; src: ${sourceOf(data)}; }`)
      .join('\n'),
  };
}

/** The branding's fonts for a page. `FontManager` must hold their data by then. */
export function generateAssetsFontCss(family: string, _type?: string): string {
  const { names, css } = facesOf(family);
  const families = names ? `${names},sans-serif` : 'sans-serif';
  return `${css}\n${textElements} { font-family: ${families} !important; }`;
}

/** The same for the editor, which wants name and faces apart. */
export function generateAssetsCustomFonts(family: string): { name: string; css: string }[] {
  const { names: name, css } = facesOf(family);
  return [{ name, css }];
}
