/*
 * Draws the pages of the viewer with header, footer and dots, and keeps track of which one is in
 * sight. `usePages` owns the list and the current page and shrinks the list when photos are
 * deleted; the pager reports swipes back through `select`. Zooming, seeking in a video and an open
 * reaction picker each stop the swiping, as those gestures would otherwise turn the page. Pages
 * far from the current one stay empty to save memory.
 */
import { NavigationContext } from '@react-navigation/native';
import { Set } from 'immutable';
import { type ComponentProps, type ReactNode, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useWindowHeight, useWindowWidth } from '@/config/theme/windowSize';
import { _logViewItem, listOf } from '@/kits/analytics';
import { useReactonsVisible } from '@/kits/posts/reactions/visibility';
import { getActivityById } from '@/kits/posts/selectors';
import { ActivityStatus } from '@/kits/posts/vocabulary';
import { Pager } from '@/platform/controls';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { MediaRecord } from '@/records/media';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { ViewPagerIndicator } from '@/ui/loaders/ViewPagerIndicator';
import type { ImageCollectionProps, ShownMedia } from '@/ui/modals/imageCollection';

import { isVideo, photoPageOf } from './pages';
import { PhotoItem } from './PhotoItem';
import { VideoItem } from './VideoItem';
import { ViewerFooter } from './ViewerFooter';
import { ViewerHeader } from './ViewerHeader';

interface Props extends ImageCollectionProps {
  isVisible: boolean;
  isZoomed: boolean;
  onZoom(isZoomed: boolean): void;
  close(): void;
}

const neighbours = 2; // pages that are drawn on each side
const neighbourDelay = 400; // ms; the photo that was pressed comes first
const dots = 20; // points below the picture

/** Photos of members are records; the picture of an article is only an address. */
const recordOf = (media: ShownMedia | undefined) => (media?.id ? (media as MediaRecord) : undefined);

const nothing: readonly ShownMedia[] = [];
const noIds = Set<string>();

/**
 * What there is to look at. A photo that has been deleted, perhaps on another device, makes room for the next one, and
 * the last one takes the viewer along. What the member deletes here stays while the viewer slides away.
 */
function usePages({ images: given = nothing, initialPage = 0, isVisible, close, onZoom }: Props) {
  const gone = useAppSelector(state => (state as Partial<RootState>).photos?.gone ?? noIds);
  const [page, setPage] = useState(initialPage);
  // `given` is only the starting value: later props don't change the list, and a new set needs a
  // new instance. `first` is the page on which the native pager starts; it changes only together
  // with the list.
  const [{ images, first }, setShown] = useState({ images: given, first: initialPage });
  // Pictures without an id can't be deleted and always stay.
  const left = images.filter(({ id }) => id === undefined || !gone.has(String(id)));
  // State is set during rendering, so the shorter list replaces the old one before anything is
  // drawn. The next pass finds both lengths equal, which ends it. An empty list is left to the
  // effect below, and a hidden viewer keeps its pictures.
  if (isVisible && left.length > 0 && left.length < images.length) {
    const current = images[page];
    // The photo in sight is kept if it is still there: with a, b, c on page 1 and a gone, b moves
    // to page 0. If b itself goes, page 1 now holds c. If c goes while on page 2, the page becomes
    // 1, the last one left.
    const next = current && left.includes(current) ? left.indexOf(current) : Math.min(page, left.length - 1);
    setShown({ images: left, first: next });
    setPage(next);
  }
  // Once the viewer is hidden this is false, so `close` isn't called again while it slides away.
  const isEmpty = isVisible && images.length > 0 && left.length === 0;
  const leave = useEffectEvent(close);
  useEffect(() => {
    if (isEmpty) leave();
  }, [isEmpty]);
  const count = images.length;
  const beginSmall = useEffectEvent(() => onZoom(false));
  // A zoomed photo may be the one that went, and the zoom would then keep the swiping and the
  // footer off for the next one. It also runs on mounting.
  useEffect(() => beginSmall(), [count]);
  return { images, first, page, setPage };
}

export function MediaPager(props: Props) {
  const { mediaType, navigation, isVisible, isZoomed, onZoom, close } = props;
  const { images, first, page, setPage } = usePages(props);
  const [isFooterShown, setFooterShown] = useState(true);
  const [isSeeking, setSeeking] = useState(false);
  const [isFullscreen, setFullscreen] = useState(false);
  const { reactonsState: isReacting } = useReactonsVisible();
  const width = useWindowWidth();
  const height = useWindowHeight();
  const insets = useSafeAreaInsets();
  const bottom = Math.max(correctBottomSafeArea(insets.bottom), 10);
  // Sideways, the header is drawn after the pager and over it, so that the picture gets the full
  // height; upright it takes its own room above.
  const isLying = width > height;

  const selected = recordOf(images[page]);
  const isScheduled = useAppSelector(
    state =>
      getActivityById(state)(String(selected?.activity_id))?.activity_status === ActivityStatus.scheduled,
  );
  // A scheduled post isn't public yet, so there is nothing to react to. A tap on a photo switches
  // `isFooterShown`; the other conditions can't be overruled by it.
  const hasFooter =
    props.isActivityComponentEnabled !== false &&
    !props.disableFooter &&
    !isScheduled &&
    isFooterShown &&
    !isZoomed;
  const toggleFooter = useCallback(() => setFooterShown(isShown => !isShown), []);

  const shownId = selected?.id;
  // Runs when the id changes, so each photo is logged as it comes into sight, also when it moves
  // up in place of a deleted one. Pictures without an id aren't logged.
  useEffect(() => {
    if (shownId) _logViewItem({ ...listOf('media_item'), item_id: String(shownId) });
  }, [shownId]);

  const select = (position: number) => {
    const image = images[position];
    // The native pager may report a position that the list no longer has after a deletion.
    if (!image) return;
    setPage(position);
    onZoom(false);
    props.onPageChanged?.({ index: position, image, images });
  };

  const footerOf = (media: ShownMedia, distance: number): ReactNode => {
    const record = distance <= 1 ? recordOf(media) : undefined; // no other one can come into sight
    // Without `navigation` there is no footer either, since it needs a screen to lead on from.
    return hasFooter && record && navigation ? (
      <ViewerFooter
        media={record}
        navigation={navigation}
        close={close}
        isOver={!isVideo(media, mediaType)}
      />
    ) : null;
  };

  // Beyond two pages away it returns null, but the surrounding view stays, so positions in the
  // pager and in `images` keep matching. On page 5, pages 3 to 7 are drawn and 4 to 6 may have a
  // footer. The photo on page `first` is drawn without delay and its neighbours wait, so they
  // don't hold it up.
  const drawPage = (media: ShownMedia, index: number) => {
    const distance = Math.abs(index - page);
    if (distance > neighbours) return null;
    if (isVideo(media, mediaType))
      return (
        <VideoItem
          media={media}
          isSelected={isVisible && distance === 0}
          onSeeking={setSeeking}
          onFullscreen={setFullscreen}
          footer={footerOf(media, distance)}
        />
      );
    return (
      <PhotoItem
        {...photoPageOf(media)}
        label={media.title || t('activities:photoOf', { number: index + 1, count: images.length })}
        renderingDelay={index === first ? 0 : neighbourDelay}
        bottomSpace={isLying ? 0 : bottom + dots}
        onTap={toggleFooter}
        onZoom={onZoom}
        footer={footerOf(media, distance)}
      />
    );
  };

  // A video in fullscreen has the whole screen to itself.
  const header = isFullscreen ? null : (
    <ViewerHeader {...props} media={selected} navigation={navigation} close={close} />
  );
  const context = navigation as ComponentProps<typeof NavigationContext>['value'];
  return (
    // What members press in the footer looks for the screen that it stands on.
    <NavigationContext value={context}>
      <View style={styles.page}>
        {isLying ? null : header}
        <Pager
          key={images.length}
          initialPage={first}
          scrollEnabled={!isReacting && !isSeeking && !isZoomed}
          onPageSelected={({ nativeEvent }) => select(nativeEvent.position)}
          style={styles.page}
        >
          {images.map((media, index) => (
            <View key={media.id ?? index} aria-hidden={index !== page} style={styles.page}>
              {drawPage(media, index)}
            </View>
          ))}
        </Pager>
        {isLying ? <View style={styles.over}>{header}</View> : null}
        {props.showPageIndicator === false ? null : (
          <View style={[styles.dots, { bottom }]}>
            <ViewPagerIndicator totalPages={images.length} currentPage={page} />
          </View>
        )}
      </View>
    </NavigationContext>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  over: { position: 'absolute', top: 0, start: 0, end: 0 },
  dots: { position: 'absolute', alignSelf: 'center', pointerEvents: 'none' },
});
