import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

import { FadingLoader } from '../loaders/FadingLoader';
import { useIsDue } from '../sharedHooks/useIsDue';
import { RowLine } from './RowLine';

interface Props {
  width?: number; // of the picture; 0: rows of text alone
  height?: number; // of the picture
  radius?: number; // of its corners; a round one without it
  rowHeight?: number;
  count?: number;
  isLined?: boolean; // with a line below each
}

export const waitingDelay = 200; // ms: a quick answer brings the rows themselves
const gap = 14;

/** Rows that are on their way, in the shape of those that will come. */
export function WaitingRows(props: Props) {
  const { width = 50, height = width, radius, rowHeight = 82, count = 8, isLined = true } = props;
  const { global, colors } = useTheme();
  if (!useIsDue(waitingDelay)) return null;
  const look = { global, colors };
  return (
    <View role="status" aria-label={t('common:loading')}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[styles.row, { height: rowHeight }]}>
          {width ? (
            <FadingLoader
              {...look}
              type="image"
              width={width}
              height={height}
              borderRadius={radius ?? width / 2}
            />
          ) : null}
          <View style={styles.texts}>
            <FadingLoader {...look} width="60%" />
            <FadingLoader {...look} type="metaTextLine" width="40%" />
          </View>
          {isLined ? <RowLine inset={width && width + gap} /> : null}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap, paddingHorizontal: GUTTER },
  texts: { flex: 1, gap: 8 },
});
