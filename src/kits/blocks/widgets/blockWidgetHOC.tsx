import { type ComponentType, useMemo } from 'react';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';

import { getWidgetError, isWidgetLoading, type WidgetSelector } from '../data/widgetSelectors';
import { perBlock } from '../sameBlock';
import type { BlockProps } from '../types';
import { withAnimatedResize } from './AnimatedResize';

export type WidgetBlockProps<D> = BlockProps & {
  data: D;
  isDataLoading: boolean;
  error: number | string | null;
};

interface Options<R, D> {
  createDataSelector(blockId: string | undefined): WidgetSelector<R>;
  dataMapper(records: readonly R[] | undefined): D; // gives the records the name that the widget knows them by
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
