import { type ComponentType, useMemo } from 'react';
import { View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ListFailure } from '@/ui/lists/ListFailure';

import { dataOf } from '../data/dataOf';
import { groupWidgetsRequested } from '../data/pageActions';
import { getWidgetError, isWidgetLoading, type WidgetSelector } from '../data/widgetSelectors';
import { perBlock } from '../sameBlock';
import type { BlockProps } from '../types';
import { withAnimatedResize } from './AnimatedResize';
import { WidgetTitle } from './WidgetTitle';

export type WidgetBlockProps<D> = BlockProps & {
  data: D;
  isDataLoading: boolean;
  error: number | string | null;
};

interface Options<R, D> {
  createDataSelector(blockId: string | undefined): WidgetSelector<R>;
  dataMapper(records: readonly R[] | undefined): D; // gives the records the name that the widget knows them by
}

/** What the site refuses has no place on the page; what didn't come can be asked for again. */
const isRefusal = (error: number | string) => typeof error === 'number' && error < 500;

function WidgetFailure({ block, id, global, norvelWrapStyle }: BlockProps & { id: string }) {
  const dispatch = useAppDispatch();
  return (
    <View style={[global.widget, norvelWrapStyle]}>
      <View style={global.widgetInner}>
        <WidgetTitle global={global} title={dataOf(block).title} seeMoreHidden />
        <ListFailure
          t={t}
          isRow
          onRetry={() => dispatch(groupWidgetsRequested([{ ...block, generatedId: id }], true))}
        />
      </View>
      <View style={global.widgetBorder} />
    </View>
  );
}

/** Gives a widget the records that were loaded for its block. */
export const blockWidgetHOC =
  <R, D>({ createDataSelector, dataMapper }: Options<R, D>) =>
  (Component: ComponentType<WidgetBlockProps<D>>): ComponentType<BlockProps> =>
    perBlock(
      withAnimatedResize(function BlockWidget(props: BlockProps) {
        const { id } = props; // another one when the site changes what the widget shows
        const select = useMemo(() => createDataSelector(id), [id]);
        const records = useAppSelector(select);
        const isDataLoading = useAppSelector(state => isWidgetLoading(state, id));
        const error = useAppSelector(state => getWidgetError(state, id));
        if (id !== undefined && error && !records && !isRefusal(error))
          return <WidgetFailure {...props} id={id} />;
        return (
          <Component
            {...props}
            t={t}
            data={dataMapper(records)}
            isDataLoading={isDataLoading}
            error={error}
          />
        );
      }),
    );
