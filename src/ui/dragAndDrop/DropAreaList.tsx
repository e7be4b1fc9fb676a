import type { FlatListProps } from 'react-native';

import { Animated } from '@/platform/animation';

import { useDropzone } from './Dropzone';

/** The list of areas, which scrolls on while an item is held at its edge. */
export function DropAreaList<T>(props: Omit<FlatListProps<T>, 'CellRendererComponent'>) {
  const { dropAreaListRef, listHeight } = useDropzone('DropAreaList');
  return (
    <Animated.FlatList
      {...props}
      ref={dropAreaListRef}
      initialNumToRender={10}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => listHeight.set(nativeEvent.layout.height)}
    />
  );
}
