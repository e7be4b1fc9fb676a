/*
 * Pages through the suggested frames and reports the one in view as the selected one. The pager
 * decides the page: arrows and swipes both end in onPageSelected, which stores the position and
 * calls onSelect. If the parent has no selection yet, an effect selects the frame shown first, so
 * opening the box is enough to make a choice.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindow } from '@/config/theme/windowSize';
import { Pager } from '@/platform/controls';
import type { PagerHandle } from '@/platform/controls/types';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { AppImage } from '@/ui/images/AppImage';

import { boxWidth, posterSize } from './sizes';
import type { Poster } from './usePosters';

interface Props {
  posters: readonly Poster[];
  isLoading: boolean;
  selectedId: number | undefined;
  onSelect(id: number): void;
}

/** The frames that the site has taken out of the video. */
export function VideoThumbnailSelector({ posters, isLoading, selectedId, onSelect }: Props) {
  const { global, baseFontStyle } = useTheme();
  const width = useWindow(boxWidth);
  const pager = useRef<PagerHandle>(null);
  // Reopens on the frame chosen earlier. findIndex gives -1 when nothing matches, and Math.max
  // turns that into page 0.
  const [page, setPage] = useState(() =>
    Math.max(
      0,
      posters.findIndex(poster => poster.attachment_id === selectedId),
    ),
  );
  const shown = posters[page];
  const first = shown?.attachment_id;
  // Stands above the early returns because hooks must run in the same order on each render. While
  // posters is empty, first is undefined and nothing is selected.
  useEffect(() => {
    if (selectedId === undefined && first !== undefined) onSelect(first);
  }, [selectedId, first, onSelect]);

  if (isLoading) return <ActivityIndicator size="small" style={styles.waiting} />;
  if (!shown) return <Text style={[global.textMeta, styles.waiting]}>{t('videos:noThumbnails')}</Text>;
  const arrow = (step: -1 | 1) => {
    // On page 0 the back arrow looks up posters[-1], and on the last page the next arrow looks one
    // past the end; both are undefined, which dims and disables the button.
    const isPossible = posters[page + step] !== undefined;
    return (
      <IconButton
        icon={{ fontIconName: step < 0 ? 'angle-left' : 'angle-right', weight: 400 }}
        size={24}
        tintColor="white"
        accessibilityLabel={t(step < 0 ? 'common:back' : 'common:next')}
        disabled={!isPossible}
        hitSlop={4}
        pressHandler={() => pager.current?.setPage(page + step)}
        touchableStyle={[styles.arrow, !isPossible && styles.dimmed]}
      />
    );
  };
  // The box takes the height of the frame in view: at width 324, a 1920 by 1080 frame gives 182, a
  // 1080 by 1920 one 182.25 with a width of 103. A changed number of posters gives the pager a new
  // key, which remounts it so that initialPage counts again.
  return (
    <View style={[styles.box, { height: posterSize(shown, width).height }]}>
      <Pager
        key={posters.length}
        ref={pager}
        initialPage={page}
        onPageSelected={({ nativeEvent: { position } }) => {
          const poster = posters[position];
          // A position outside the list changes nothing.
          if (!poster) return;
          setPage(position);
          onSelect(poster.attachment_id);
        }}
        style={styles.pager}
      >
        {posters.map(poster => (
          <View key={poster.attachment_id} style={styles.page}>
            <AppImage
              source={{ uri: poster.url.full ?? '' }}
              resizeMode="contain"
              accessibilityLabel={t('videos:suggestedThumbnail')}
              style={posterSize(poster, width)}
            />
          </View>
        ))}
      </Pager>
      <View style={styles.counter}>
        <Text style={[baseFontStyle(17), styles.count]}>{`${page + 1}/${posters.length}`}</Text>
      </View>
      {posters.length > 1 ? (
        <View style={styles.arrows}>
          {arrow(-1)}
          {arrow(1)}
        </View>
      ) : null}
    </View>
  );
}

const shade = 'rgba(0,0,0,0.3)';

const styles = StyleSheet.create({
  waiting: { marginVertical: 20, textAlign: 'center' },
  box: { borderRadius: 6, overflow: 'hidden', backgroundColor: 'black' },
  pager: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'black' },
  counter: {
    position: 'absolute',
    top: 10,
    end: 10,
    width: 40,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: shade,
  },
  count: { color: 'white' },
  arrows: { position: 'absolute', bottom: 10, end: 10, flexDirection: 'row', gap: 10 },
  arrow: {
    width: 60,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: shade,
  },
  dimmed: { opacity: 0.2 },
});
