import type { System } from './expoSpecs';
import type { View } from './view';

/** Colours are numbers with their opacity first; the system's own ones are records. */
const isSeen = (color: unknown) => (typeof color === 'number' ? color >>> 24 > 0 : Boolean(color));

const isOtherThan =
  (usual: unknown) =>
  (value: unknown): boolean =>
    value !== usual;
const isSet = (value: unknown) => value !== false && value !== undefined;
const isFilled = (value: unknown) => (value as string | unknown[] | undefined)?.length !== 0;

type Rule = Record<string, (value: unknown) => boolean>;

/** With one of these a plain view is a layer of its own: what lies in it becomes part of it. */
const layers: Rule = {
  collapsable: value => value === false,
  pointerEvents: value => value === 'none' || value === 'box-only',
  nativeID: isFilled,
  accessible: isSet,
  opacity: isOtherThan(1),
  transform: isFilled,
  display: value => value === 'none',
  overflow: isOtherThan('visible'),
  shadowColor: isSeen,
  accessibilityElementsHidden: isSet,
  accessibilityViewIsModal: isSet,
  importantForAccessibility: isOtherThan('auto'),
  removeClippedSubviews: isSet,
  filter: isFilled,
  mixBlendMode: isOtherThan('normal'),
  isolation: isOtherThan('auto'),
  accessibilityOrder: isFilled,
};
/** With one of these it is made, but what lies in it becomes its neighbour. */
const surfaces: Rule = {
  backgroundColor: isSeen,
  testID: isFilled,
  boxShadow: isFilled,
  experimental_backgroundImage: isFilled,
  outlineWidth: value => Number(value) > 0,
};
const android: { layers: Rule; surfaces: Rule } = {
  layers: { elevation: isOtherThan(0) },
  surfaces: {
    nativeBackgroundAndroid: isSet,
    nativeForegroundAndroid: isSet,
    focusable: isSet,
    hasTVPreferredFocus: isSet,
    needsOffscreenAlphaCompositing: isSet,
    renderToHardwareTextureAndroid: isSet,
    screenReaderFocusable: isSet,
  },
};

const touches = /^on(Pointer|Responder|Touch|Click|(Start|Move)ShouldSet|ShouldBlock|GotPointer|LostPointer)/;
const borders = /^border\w*Width$/;

function isLayer({ props }: View, system: System): boolean {
  const rule = system === 'android' ? { ...layers, ...android.layers } : layers;
  return Object.entries(props).some(
    ([name, value]) =>
      rule[name]?.(value) ||
      (touches.test(name) && isSet(value)) ||
      (name === 'zIndex' && props.position !== 'static'),
  );
}

function isSurface({ props }: View, system: System): boolean {
  const rule = system === 'android' ? { ...surfaces, ...android.surfaces } : surfaces;
  return Object.entries(props).some(([name, value]) => rule[name]?.(value) || borders.test(name));
}

/**
 * How many views a phone makes for one of the script's, and how deep they lie in each other. The toolkit makes one for
 * a whole text, and none for plain views that only arrange others.
 */
export function countMade(view: View, system: System): { views: number; depth: number } {
  const isPlain = view.name === 'RCTView';
  const holds = !isPlain || isLayer(view, system);
  const isMade = holds || isSurface(view, system);
  const inside = view.name === 'RCTText' ? [] : view.children.map(child => countMade(child, system));
  const deepest = Math.max(0, ...inside.map(({ depth }) => depth));
  return {
    views: Number(isMade) + inside.reduce((sum, { views }) => sum + views, 0),
    depth: holds ? deepest + 1 : Math.max(Number(isMade), deepest),
  };
}
