import { createContext, type ReactNode, type Ref, use } from 'react';
import { Dimensions, type StyleProp, StyleSheet, Text, TextInput, type TextStyle } from 'react-native';

import { chosenAtStart } from '../chosenAtStart';

/** The member's text size, 1 when unchanged. Browsers have none: "?text=200" in the address plays it, in percent. */
export const textSize = (Number(chosenAtStart('text')) || 100) / 100;

interface Props {
  style?: StyleProp<TextStyle>;
  allowFontScaling?: boolean;
  maxFontSizeMultiplier?: number | null;
}

/** A component of the toolkit, whose drawing function can be exchanged. */
interface Drawn {
  render(props: Props, ref: Ref<unknown>): ReactNode;
}

const usualSize = 14; // of texts without a size of their own

/** Texts within a text grow as that one does, unless they say otherwise. */
const Growth = createContext<number | undefined>(undefined);

function growthOf({ allowFontScaling, maxFontSizeMultiplier: most }: Props, outer = textSize): number {
  if (allowFontScaling === false) return 1;
  return most ? Math.min(textSize, most) : outer;
}

function letGrow(component: Drawn): void {
  const draw = component.render;
  component.render = function GrownText(props, ref) {
    const outer = use(Growth);
    const growth = growthOf(props, outer);
    const { fontSize = outer ? undefined : usualSize, lineHeight } = StyleSheet.flatten(props.style) ?? {};
    const grown = {
      ...(fontSize ? { fontSize: fontSize * growth } : {}),
      ...(lineHeight ? { lineHeight: lineHeight * growth } : {}),
    };
    return <Growth value={growth}>{draw({ ...props, style: [props.style, grown] }, ref)}</Growth>;
  };
}

/** Draws every text as phones do for members who read large letters. */
export function playTextSize(): void {
  if (textSize === 1) return;
  for (const component of [Text, TextInput]) letGrow(component as unknown as Drawn);
  const tell = () => Object.assign(Dimensions.get('window'), { fontScale: textSize });
  Dimensions.addEventListener('change', tell);
  tell();
}
