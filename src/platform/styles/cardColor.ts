import { processColor } from 'react-native';

/**
 * What the navigation's cards ask of a colour: how much it covers, 0 to 1, and the same colour covering another part.
 * The nine modules of the kit that they'd bring for it are left out of the build.
 */
function cardColor(color: string) {
  const argb = Number(processColor(color) ?? 0) >>> 0;
  const channels = [16, 8, 0].map(shift => (argb >>> shift) & 255);
  return {
    alpha: (part?: number) =>
      part === undefined ? (argb >>> 24) / 255 : `rgba(${channels.join(',')},${part})`,
  };
}

export default cardColor;
