/*
 * Draws a glyph as an SVG path, alone or within a circle or a rounded square. The name yields a
 * pair of paths, and the variant chooses one of them and the frame. Without a path the Drawing is
 * still rendered at its size, only empty.
 */
import { memo, useId } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { type FXIconVariant, FXIconVariants } from '@/common/iconVariants';
import { Drawing } from '@/platform/drawing';
import { Circle, Defs, G, Mask, Path, Rect } from '@/platform/svg';

import { useGlyph } from './glyphs/glyphs';

interface Props {
  name: string;
  variant?: FXIconVariant;
  color?: string;
  size: number; // points
  style?: StyleProp<ViewStyle>;
}

const side = 256; // of every drawing

/**
 * These take the second path of a glyph, all others the first.
 */
const filledVariants = new Set<string>([
  FXIconVariants.filled,
  FXIconVariants.boxFilled,
  FXIconVariants.roundFilled,
]);

/** Smaller, in the middle of its shape. */
const inside = `translate(${side * 0.23} ${side * 0.23}) scale(0.54)`;

/**
 * A stroke lies half outside its edge: the outlined circle reaches 112 + 7 = 119 of the 128 units
 * from the centre, so it is not cut off at the border.
 */
function Frame({ isRound, isOutline, color }: { isRound: boolean; isOutline: boolean; color: string }) {
  const look = isOutline ? { fill: 'none', stroke: color, strokeWidth: 14 } : { fill: color };
  return isRound ? (
    <Circle cx={128} cy={128} r={112} {...look} />
  ) : (
    <Rect x={16} y={16} width={224} height={224} rx={56} {...look} />
  );
}

/** One glyph of the app's icon set, in one of its six variants. */
export const FXIcon = memo(function FXIcon({ name, variant = 'lined', color = '#000', size, style }: Props) {
  const glyph = useGlyph(name);
  // Mask ids can share one namespace, as in a web page, so each icon needs its own. The hook runs
  // for unframed icons too, since hooks can't be conditional.
  const maskId = useId();
  const isFilled = filledVariants.has(variant);
  const path = glyph?.[isFilled ? 1 : 0];
  const isRound = variant === 'round-lined' || variant === 'round-filled';
  // Within a frame the glyph shrinks to 0.54 of the side and moves by 0.23, which leaves 0.23 free
  // on either side.
  const isFramed = isRound || variant === 'box-lined' || variant === 'box-filled';
  // In a filled frame the glyph is a hole: the mask keeps what is white and removes what is black,
  // so the background shows through in the glyph's shape.
  return (
    <Drawing size={size} side={side} style={style}>
      {path ? (
        <>
          {!isFramed ? <Path d={path} fill={color} /> : null}
          {isFramed && !isFilled ? (
            <>
              <Frame isRound={isRound} isOutline color={color} />
              <G transform={inside}>
                <Path d={path} fill={color} />
              </G>
            </>
          ) : null}
          {isFramed && isFilled ? (
            <>
              {/* Anywhere else phones paint a mask like a shape. */}
              <Defs>
                <Mask id={maskId}>
                  <Rect width={side} height={side} fill="#fff" />
                  <G transform={inside}>
                    <Path d={path} fill="#000" />
                  </G>
                </Mask>
              </Defs>
              <G mask={`url(#${maskId})`}>
                <Frame isRound={isRound} isOutline={false} color={color} />
              </G>
            </>
          ) : null}
        </>
      ) : null}
    </Drawing>
  );
});
