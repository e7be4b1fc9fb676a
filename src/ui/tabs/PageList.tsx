/*
 * Draws all rows at once in a plain view, with no scrolling of its own. It takes a virtualized
 * list's props by their usual names and reads `data` only through `getItemCount` and `getItem`, so
 * the data may have whatever form those two understand.
 */
import { Fragment, type ReactElement, type ReactNode } from 'react';
import { View, type VirtualizedListProps } from 'react-native';

interface Props extends Pick<
  VirtualizedListProps<unknown>,
  'data' | 'renderItem' | 'keyExtractor' | 'style'
> {
  getItem(data: unknown, index: number): unknown;
  getItemCount(data: unknown): number;
  ListHeaderComponent?: ReactElement | null;
  ListEmptyComponent?: ReactElement | null;
  ListFooterComponent?: ReactElement | null;
}

/** For the `ListComponent` of a list on a tab's page: the page scrolls, the rows lie in it. */
export function PageList({ data, getItem, getItemCount, renderItem, keyExtractor, ...props }: Props) {
  const count = getItemCount(data);
  // Without an extractor, or when it returns nothing, the row's index is its key.
  const row = (_: unknown, index: number): ReactNode => {
    const item = getItem(data, index);
    return (
      <Fragment key={keyExtractor?.(item, index) ?? index}>
        {renderItem?.({ item, index, separators: noSeparators })}
      </Fragment>
    );
  };
  return (
    <View style={props.style}>
      {props.ListHeaderComponent}
      {count > 0 ? Array.from({ length: count }, row) : props.ListEmptyComponent}
      {props.ListFooterComponent}
    </View>
  );
}

const nothing = () => undefined;
/**
 * `renderItem` expects these functions, so rows may call them here without effect.
 */
const noSeparators = { highlight: nothing, unhighlight: nothing, updateProps: nothing };
