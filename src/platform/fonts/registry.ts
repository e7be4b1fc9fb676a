import type { FontFace, Fonts } from './types';

const weightNames = [
  [100, /thin|hairline/i],
  [200, /(extra|ultra)-?_?light/i],
  [300, /light/i],
  [600, /(semi|demi)-?_?bold/i],
  [800, /(extra|ultra)-?_?bold|heavy/i],
  [900, /black/i],
  [700, /bold/i],
  [500, /medium/i],
] as const;

const weightOf = (name: string) => weightNames.find(([, pattern]) => pattern.test(name))?.[0] ?? 400;

/** Picks the registered face whose name tells the nearest weight. */
export const registry: Fonts['registry'] =
  faces =>
  (family, { weight }) => {
    const names = (faces[family] ?? []).flatMap(({ name }: FontFace) => (name ? [name] : []));
    const distance = (name: string) => Math.abs(weightOf(name) - weight);
    const [first, ...others] = names;
    const nearest = others.reduce<string | undefined>(
      (best, name) => (best !== undefined && distance(name) < distance(best) ? name : best),
      first,
    );
    // The face has its weight already: asking for it again would thicken it.
    return nearest
      ? { fontFamily: nearest, fontWeight: 'normal' }
      : { fontFamily: family, fontWeight: String(weight) };
  };
