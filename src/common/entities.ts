// The names of HTML 4: WordPress lets no others through. Together they weigh 2 KB, those of HTML 5 25 KB.
// Characters 160 to 255 in their order, then each name with its character.
const latinNames =
  'nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 ' +
  'acute micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde ' +
  'Auml Aring AElig Ccedil Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc ' +
  'Otilde Ouml times Oslash Ugrave Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml ' +
  'aring aelig ccedil egrave eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc ' +
  'otilde ouml divide oslash ugrave uacute ucirc uuml yacute thorn yuml';
const otherNames =
  'quot" amp& apos\' lt< gt> OEligŒ oeligœ ScaronŠ scaronš YumlŸ circˆ tilde˜ ensp\u2002 emsp\u2003 ' +
  'thinsp\u2009 zwnj\u200c zwj\u200d lrm\u200e rlm\u200f ndash– mdash— lsquo‘ rsquo’ sbquo‚ ldquo“ rdquo” ' +
  'bdquo„ dagger† Dagger‡ permil‰ lsaquo‹ rsaquo› euro€ fnofƒ AlphaΑ BetaΒ GammaΓ DeltaΔ EpsilonΕ ZetaΖ ' +
  'EtaΗ ThetaΘ IotaΙ KappaΚ LambdaΛ MuΜ NuΝ XiΞ OmicronΟ PiΠ RhoΡ SigmaΣ TauΤ UpsilonΥ PhiΦ ChiΧ PsiΨ ' +
  'OmegaΩ alphaα betaβ gammaγ deltaδ epsilonε zetaζ etaη thetaθ iotaι kappaκ lambdaλ muμ nuν xiξ omicronο ' +
  'piπ rhoρ sigmafς sigmaσ tauτ upsilonυ phiφ chiχ psiψ omegaω thetasymϑ upsihϒ pivϖ bull• hellip… prime′ ' +
  'Prime″ oline‾ frasl⁄ weierp℘ imageℑ realℜ trade™ alefsymℵ larr← uarr↑ rarr→ darr↓ harr↔ crarr↵ lArr⇐ ' +
  'uArr⇑ rArr⇒ dArr⇓ hArr⇔ forall∀ part∂ exist∃ empty∅ nabla∇ isin∈ notin∉ ni∋ prod∏ sum∑ minus− lowast∗ ' +
  'radic√ prop∝ infin∞ ang∠ and∧ or∨ cap∩ cup∪ int∫ there4∴ sim∼ cong≅ asymp≈ ne≠ equiv≡ le≤ ge≥ sub⊂ sup⊃ ' +
  'nsub⊄ sube⊆ supe⊇ oplus⊕ otimes⊗ perp⊥ sdot⋅ lceil⌈ rceil⌉ lfloor⌊ rfloor⌋ lang⟨ rang⟩ loz◊ spades♠ ' +
  'clubs♣ hearts♥ diams♦';

/** What "&#128;" to "&#159;" mean: texts from Windows are full of them. */
const windowsSigns = '€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ';

let characters: Map<string, string> | undefined;

const named = (name: string) => {
  characters ??= new Map([
    ...latinNames.split(' ').map((each, at) => [each, String.fromCharCode(160 + at)] as const),
    ...otherNames.split(' ').map(pair => [pair.slice(0, -1), pair.slice(-1)] as const),
  ]);
  return characters.get(name);
};

function numbered(code: number): string {
  if (code >= 128 && code < 160) return windowsSigns.charAt(code - 128);
  const isCharacter = code > 0 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff);
  return isCharacter ? String.fromCodePoint(code) : '\ufffd';
}

const piledMarks = /(\p{M}{30})\p{M}+/gu;
const farLetters = /[\u0300-\uffff]{31}/; // marks are among them, and this is quickly asked

/** No writing puts more marks on one letter. A phone needs many seconds to draw one with thousands. */
export const withoutPiles = (text: string): string =>
  farLetters.test(text) ? text.replace(piledMarks, '$1') : text;

/**
 * Named and numeric references become characters, once: "&amp;lt;" gives "&lt;". Unknown ones stay, and so do
 * those without a semicolon: "?a=1&copy=2" is an address.
 */
export const decodeHtmlEntities = (text: string | null | undefined): string =>
  withoutPiles(
    (text ?? '').replace(
      /&(?:#(\d+)|#x([\da-f]+)|([a-z]\w*));/gi,
      (reference, decimal?: string, hexadecimal?: string, name?: string) => {
        if (name) return named(name) ?? reference;
        return numbered(decimal ? parseInt(decimal, 10) : parseInt(hexadecimal ?? '', 16));
      },
    ),
  );
