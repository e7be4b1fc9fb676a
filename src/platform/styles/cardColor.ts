import { processColor } from 'react-native';

/**
 * What the navigation's cards ask of a colour: how much it covers, 0 to 1, and the same colour covering another part.
 * They'd ask the kit "color", which throws at colours of a site that phones draw or pass over ("White", an empty one),
 * and the app couldn't start.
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
