import {
  createContext,
  type ReactNode,
  type RefObject,
  useCallback,
  useContext,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type FlatList, type StyleProp, View, type ViewStyle } from 'react-native';

import { scrollTo, type SharedValue, useAnimatedRef, useSharedValue } from '@/platform/animation';

import { useLatest } from '../sharedHooks/useLatest';
import type { Zone, Zones } from './hitTest';

/** What can be dragged. The caller gets the whole record back. */
export interface OptionItem {
  title: string;
}

/** `index` is the item's place in the bar, `dragIndex` that of the area. */
interface DropEvents<T extends OptionItem> {
  onDragStart?(index: number, item: T): void;
  onDragging?(index: number, item: T, translateX: number, translateY: number): void;
  onItemDropped(item: T, index: number, dragIndex: number): void;
}

interface Dragged {
  index: number;
  item: OptionItem;
}

/** Raised: the next area that is pressed gets it. */
interface Picked extends Dragged {
  isReady: boolean; // the finger has left it: the next move takes it along at once
}

interface DropzoneValue {
  containerRef: RefObject<View | null>;
  dropAreaListRef: ReturnType<typeof useAnimatedRef<FlatList>>;
  containerLeft: SharedValue<number>; // in the window
  listHeight: SharedValue<number>;
  zones: SharedValue<Zones>;
  setZone(index: number, zone: Zone): void;
  activeDragAreaIndex: SharedValue<number>; // the area below the dragged item, -1 for none
  yOffset: SharedValue<number>;
  lift: SharedValue<number>;
  picked: Picked | null;
  pick(picked: Picked | null): void;
  start(dragged: Dragged): void;
  move(dragged: Dragged, translateX: number, translateY: number): void;
  drop(dragged: Dragged, area: number): void;
  scrollList(offset: number): void; // on the thread of the gestures
}

const Dropzone = createContext<DropzoneValue | null>(null);

export function useDropzone(component: string): DropzoneValue {
  const value = useContext(Dropzone);
  if (!value) throw new Error(`${component} must be used with Dropzone provider.`);
  return value;
}

interface Props<T extends OptionItem> extends DropEvents<T> {
  yOffset: SharedValue<number>; // how far the list of areas is scrolled; the caller's scroll handler writes it
  lift?: SharedValue<number>; // how far the caller has moved the container up meanwhile
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Holds a bar of items and, below it, the list of areas that take them. The caller keeps who lies where. */
export function DropZoneProvider<T extends OptionItem>(props: Props<T>) {
  const { onDragStart, onDragging, onItemDropped, yOffset, style, children } = props;
  const latest = useLatest({ onDragStart, onDragging, onItemDropped });
  const containerRef = useRef<View>(null);
  const dropAreaListRef = useAnimatedRef<FlatList>();
  const containerLeft = useSharedValue(0);
  const listHeight = useSharedValue(0);
  const zones = useSharedValue<Zones>([]);
  const measured = useRef<Zones>([]); // on phones the shared value takes each change only after a while
  const activeDragAreaIndex = useSharedValue(-1);
  const unlifted = useSharedValue(0);
  const lift = props.lift ?? unlifted;
  const [picked, pick] = useState<Picked | null>(null);

  const scrollList = useCallback(
    (offset: number) => {
      'worklet';
      scrollTo(dropAreaListRef, 0, offset, true);
    },
    [dropAreaListRef],
  );
  const calls = useMemo(
    () => ({
      setZone(index: number, zone: Zone) {
        const next = [...measured.current];
        next[index] = zone;
        measured.current = next;
        zones.set(next);
      },
      start({ index, item }: Dragged) {
        latest.current.onDragStart?.(index, item as T);
      },
      move: ({ index, item }: Dragged, x: number, y: number) =>
        latest.current.onDragging?.(index, item as T, x, y),
      drop({ index, item }: Dragged, area: number) {
        pick(null);
        if (area >= 0) latest.current.onItemDropped(item as T, index, area);
      },
    }),
    [zones, latest],
  );
  const value = useMemo<DropzoneValue>(
    () => ({
      containerRef,
      dropAreaListRef,
      containerLeft,
      listHeight,
      zones,
      activeDragAreaIndex,
      yOffset,
      lift,
      picked,
      pick,
      scrollList,
      ...calls,
    }),
    [
      dropAreaListRef,
      containerLeft,
      listHeight,
      zones,
      activeDragAreaIndex,
      yOffset,
      lift,
      picked,
      scrollList,
      calls,
    ],
  );
  return (
    <Dropzone value={value}>
      <View ref={containerRef} style={style}>
        {children}
      </View>
    </Dropzone>
  );
}
