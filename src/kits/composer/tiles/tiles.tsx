/*
 * Draws the attachments of a composer as tiles, with one function for each kind and state: local
 * ones still uploading or failed, and those the site already has. The functions take lists and
 * handlers from the caller and return keyed elements. Videos go through a hook component, so that
 * a customer's component can replace the default tile. The only state touched is the caller's ref
 * of finished videos, which is written while drawing.
 */
import type { Map as ImmutableMap } from 'immutable';
import type { ReactNode, RefObject } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { endOf, startOf, type Translate } from '@/common/text';
import { BLACK_COLOR } from '@/config/theme/fixedColors';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Piece } from '@/kits/pieces';
import type { ScreenNavigation } from '@/navigation/types';
import { Picture } from '@/platform/pictures';
import type { UploadRecord } from '@/records/media';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { ProgressRing } from '@/ui/ProgressRing';

import { GifRenderer } from '../gifs/GifRenderer';
import type { DocumentUpload, PhotoUpload, PickedDocument, SelectedGif, TextHandle } from '../types';
import { photoTile, VIDEO_PROGESS_SIZE, videoTile } from './sizes';
import { styles as frame, Tile } from './Tile';

/** An uploaded photo or video as its tile hands it back. */
interface TileRecord {
  /**
   * Identifies the item and serves as its key in the lists.
   */
  upload_id: number;
  upload: string;
  thumb?: string;
  url: string;
}
/**
 * The second argument tells what the first one is: a path comes with "uri", the record of an
 * uploaded item with "media". The two must match at each call.
 */
type Remove = (item: TileRecord | string, kind: 'media' | 'uri') => void;

/**
 * The address goes into both upload and url, so that code reading either name finds it.
 */
const toTile = ({ upload_id, upload, upload_thumb }: UploadRecord): TileRecord => ({
  upload_id,
  upload,
  thumb: upload_thumb,
  url: upload,
});

/**
 * A function and not a constant, because the sizes follow the window and have to be worked out at
 * each drawing.
 */
function tileStyles() {
  const side = photoTile();
  return {
    photo: { width: side, height: side },
    video: { ...videoTile(), backgroundColor: BLACK_COLOR },
  };
}

/** For a customer's own video tiles, by the names that their code knows. */
const videoStyles = () => ({
  videoPreview: { ...frame.tile, ...tileStyles().video, ...styles.centred },
  videoCameraIcon: styles.badge,
  videoPreviewCloseButton: frame.mark,
  imagePreviewCloseButton: frame.mark,
  progressContainer: styles.centred,
  progressText: styles.progress,
  absoluteView: { ...StyleSheet.absoluteFill, ...styles.centred },
  closeButtonContainer: frame.mark,
  closeButtonIcon: styles.closeIcon,
});

/**
 * Fills the tile and dims the picture beneath. The tiles leave it out once a retry is offered,
 * since nothing is under way then.
 */
const Busy = () => <ActivityIndicator size="small" color="white" style={styles.busy} />;

/** Sends again what has failed; gives nothing for uploads that are under way. */
type RetryOf<K = string> = (upload: K) => (() => void) | undefined;

/**
 * The path is both key and identity here, as a local photo has no id yet.
 */
export const renderLocalMedia = (paths: readonly string[], remove: Remove, retryOf: RetryOf): ReactNode =>
  paths.map(path => {
    // Asked once for each path, as the answer decides two things: which layout the tile takes and
    // whether the spinner shows.
    const retry = retryOf(path);
    return (
      <Tile key={path} style={tileStyles().photo} onRemove={() => remove(path, 'uri')} onRetry={retry}>
        <Picture source={{ uri: path }} style={StyleSheet.absoluteFill} />
        {retry ? null : <Busy />}
      </Tile>
    );
  });

/**
 * Shows the thumbnail, and the full picture where the thumbnail is null or undefined.
 */
export const renderUploadedMedia = (items: readonly PhotoUpload[], remove: Remove): ReactNode =>
  items.map(toTile).map(item => (
    <Tile key={item.upload_id} style={tileStyles().photo} onRemove={() => remove(item, 'media')}>
      <AppImage source={{ uri: item.thumb ?? item.url }} style={StyleSheet.absoluteFill} />
    </Tile>
  ));

/**
 * What the default tile reads. The hook component below passes more than this, for the use of
 * customers' components.
 */
interface LocalVideoProps {
  pr: number; // per cent
  progressColor: string;
  textStyle: StyleProp<TextStyle>;
  t: Translate;
  path: string;
  handleVideoRemove: Remove;
  retry?(): void;
}

/**
 * The ring wants a fraction and the text whole per cents: at 45 the ring gets 0.45 and the text
 * 45.
 */
function VideoUploadPreview(props: LocalVideoProps) {
  const { pr, progressColor, t, path } = props;
  const { calcFontSize } = useTheme();
  return (
    <Tile
      style={[tileStyles().video, styles.centred]}
      onRemove={() => props.handleVideoRemove(path, 'uri')}
      onRetry={props.retry}
    >
      <ProgressRing size={VIDEO_PROGESS_SIZE} thickness={3} progress={pr / 100} color={progressColor}>
        <Icon fontIconName="video" weight={400} tintColor="white" size={18} />
      </ProgressRing>
      <Text style={[props.textStyle, styles.progress, { fontSize: calcFontSize(12) }]}>
        {t('videos:uploadProgress', { progress: pr })}
      </Text>
    </Tile>
  );
}

/**
 * An immutable map in a ref: marking a path replaces the map and causes no new drawing.
 */
type Finished = ImmutableMap<string, boolean>;

/** A video that has arrived stays at 100 while the site still works on it. */
function percentageOf(
  path: string,
  progress: ImmutableMap<string, number> | undefined,
  done: RefObject<Finished>,
) {
  // Live progress comes first, then the memory of finished paths, then 0. A path reported at 99.6
  // rounds to 100 and is remembered; when its entry leaves the progress map, it still gives 100
  // and doesn't fall back to 0.
  const percentage = Math.round(progress?.get(path) ?? (done.current.get(path) ? 100 : 0));
  if (percentage === 100 && !done.current.get(path)) done.current = done.current.set(path, true);
  return percentage;
}

/**
 * The names of these props are what a customer's component receives, so renaming one breaks such
 * components even if the default tile never reads it. The ref has to outlive single drawings, or
 * finished videos would lose their 100.
 */
export const renderLocalVideo = (
  paths: readonly string[],
  progress: ImmutableMap<string, number> | undefined,
  progressColor: string,
  textStyle: StyleProp<TextStyle>,
  t: Translate,
  handleVideoRemove: Remove,
  finishedPaths: RefObject<Finished>,
  retryOf: RetryOf,
): ReactNode =>
  paths.map((path, index) => (
    <HookComponent
      key={path}
      Custom={getExternalCodeSetup().addActivityScreenApi.RenderLocalVideoComponent}
      Default={VideoUploadPreview}
      path={path}
      index={index}
      pr={percentageOf(path, progress, finishedPaths)}
      progress={progress}
      progressColor={progressColor}
      textStyle={textStyle}
      t={t}
      handleVideoRemove={handleVideoRemove}
      retry={retryOf(path)}
      styles={videoStyles()}
      videoProgressSize={VIDEO_PROGESS_SIZE}
      finishedPaths={finishedPaths}
    />
  ));

/**
 * The remove handler keeps the name handleImageRemove although this is a video, because a
 * replacing component gets the same props.
 */
const UploadedVideoPreview = ({
  item,
  handleImageRemove,
}: {
  item: TileRecord;
  handleImageRemove: Remove;
}) => (
  <Tile style={[tileStyles().video, styles.centred]} onRemove={() => handleImageRemove(item, 'media')}>
    <AppImage source={{ uri: item.thumb ?? '' }} style={StyleSheet.absoluteFill} />
    <View style={styles.badge}>
      <Icon fontIconName="video" weight={400} tintColor="white" size={20} />
    </View>
  </Tile>
);

/**
 * The registry is read at each call, so a component registered before the next drawing is picked
 * up.
 */
export const renderUploadedVideo = (items: readonly UploadRecord[], remove: Remove): ReactNode =>
  items
    .map(toTile)
    .map((item, index) => (
      <HookComponent
        key={item.upload_id}
        Custom={getExternalCodeSetup().addActivityScreenApi.RenderUploadedVideoComponent}
        Default={UploadedVideoPreview}
        item={item}
        index={index}
        handleImageRemove={remove}
        styles={videoStyles()}
      />
    ));

/**
 * Equals the length of a shortened name: 6 + 3 + 6. A name of 15 characters stays whole, one of 16
 * loses its middle.
 */
const longestName = 15;

/**
 * A missing name becomes an empty text.
 */
const shortened = (name = '') =>
  name.length > longestName ? `${startOf(name, 6)}...${endOf(name, 6)}` : name;

/**
 * Removal and retry are given the document itself, not its path as with photos. The tile is
 * announced by the full name, while the text in it may be shortened.
 */
export const renderLocalFiles = (
  documents: readonly PickedDocument[],
  remove: (document: PickedDocument) => void,
  retryOf: RetryOf<PickedDocument>,
  global: GlobalStyles,
): ReactNode =>
  documents.map(document => {
    const { uri, name } = document;
    const retry = retryOf(document);
    return (
      <Tile
        key={uri}
        style={[tileStyles().photo, styles.centred]}
        name={name}
        onRemove={() => remove(document)}
        onRetry={retry}
      >
        <Text numberOfLines={3} style={[global.smallText, styles.fileName]}>
          {shortened(name)}
        </Text>
        {retry ? null : <Busy />}
      </Tile>
    );
  });

export const renderUploadedFiles = (
  documents: readonly DocumentUpload[],
  remove: (document: DocumentUpload) => void,
  global: GlobalStyles,
): ReactNode =>
  documents.map(document => {
    // An empty name also gives way to the file name, which a check for null alone would not do.
    const name = document.name || document.fileName;
    return (
      <Tile
        key={document.id}
        style={[tileStyles().photo, styles.centred]}
        name={name}
        onRemove={() => remove(document)}
      >
        <Text numberOfLines={3} style={[global.smallText, styles.fileName]}>
          {shortened(name)}
        </Text>
      </Tile>
    );
  });

/**
 * Draws nothing when no GIF is chosen or its address is empty.
 */
export const renderSelectedGif = ({ gif }: SelectedGif, remove: () => void): ReactNode =>
  gif?.url ? (
    <GifRenderer
      gif={gif.url}
      showRemoveButton
      onRemoveButtonPress={remove}
      containerStyle={tileStyles().photo}
    />
  ) : null;

/**
 * An id of 0 counts as no poll, like null.
 */
export const renderPoll = (
  pollId: number | null | undefined,
  textInputRef: RefObject<TextHandle | null>,
  navigation: ScreenNavigation,
): ReactNode =>
  pollId ? (
    <Piece piece="PollPreview" pollId={pollId} textInputRef={textInputRef} navigation={navigation} />
  ) : null;

/**
 * Stands last though the code above uses it. That works because those uses sit in functions that
 * run after the module has loaded; a constant computed from it further up would fail.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  busy: { ...StyleSheet.absoluteFill, backgroundColor: '#00000055' },
  progress: { marginTop: 4, color: 'white' },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: '#00000088',
  },
  closeIcon: { width: 14, height: 14, tintColor: 'white' },
  fileName: { width: '100%', padding: 6, textAlign: 'center' },
});
