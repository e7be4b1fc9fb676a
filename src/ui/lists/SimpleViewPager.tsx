import { Children, type ReactNode, type Ref, useImperativeHandle, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface SimplePagerHandle {
  setPage(index: number): void;
}

interface Props {
  ref?: Ref<SimplePagerHandle>;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  onPageSelected(event: { nativeEvent: { position: number } }): void;
  selectedTab?: number; // the first page shown; later changes do nothing
}

/** Shows one page at a time. It doesn't swipe, and else behaves as the phone's pager. */
export function SimpleViewPager({ ref, children, style, onPageSelected, selectedTab = 0 }: Props) {
  const [page, setPage] = useState(selectedTab);
  useImperativeHandle(ref, () => ({
    setPage(position) {
      setPage(position);
      onPageSelected({ nativeEvent: { position } });
    },
  }));
  return <View style={style}>{Children.toArray(children)[page]}</View>;
}
