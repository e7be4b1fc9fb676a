import { processColor } from 'react-native';

import { shadeColor } from '@/common/colors';

/**
 * What the navigation's cards ask of a colour: how much it covers, 0 to 1, and the same colour covering another part.
 * The nine modules of the kit that they'd bring for it are left out of the build.
 */
const cardColor = (color: string) => ({
  alpha: (part?: number) =>
    part === undefined ? (Number(processColor(color) ?? 0) >>> 24) / 255 : shadeColor(color, part),
});

export default cardColor;
