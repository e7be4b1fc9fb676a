/*
 * Lets the member pick one photo or video, previews it and hands it to the parent, which owns the
 * file. A picked medium is first turned into a file part, and a video also gets a still picture;
 * only then does the parent hear of it. The preview tells the two kinds apart by that picture
 * alone. Picking again replaces the file, and removing it reports undefined.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { imageToFile } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { VideoPlayer } from '@/content/video/VideoPlayer';
import { dialogs } from '@/platform/dialogs';
import { files } from '@/platform/files';
import type { FilePart } from '@/platform/http/types';
import { motion } from '@/platform/motion';
import type { PickedMedia } from '@/platform/picker/types';
import { frames } from '@/platform/video';
import { useTheme } from '@/store/useTheme';
import { AvatarImageUpload } from '@/ui/avatars/AvatarImageUpload';
import { AddButton } from '@/ui/buttons/AddButton';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppImage } from '@/ui/images/AppImage';
import { useOpenImageCollection } from '@/ui/modals/imageCollection';
import { useOrientation } from '@/ui/sharedHooks/useOrientation';

import type { FeedbackTexts } from './feedbackForm';

/**
 * The poster doubles as the mark of a video: a file without one is previewed as a photo.
 */
export interface AttachedFile extends FilePart {
  poster?: string; // of a video
}

const posterMoment = 100; // ms: the very first frame is often black

/**
 * A frame of the video is made as a picture file, then read back as base64 into a data URI that
 * the player can show. If either step fails the promise rejects, and the caller attaches nothing.
 */
async function withPoster(media: PickedMedia): Promise<AttachedFile> {
  const file = imageToFile(media);
  // The MIME type decides: "image/jpeg" returns here, "video/mp4" goes on to the frame.
  if (!media.mime.startsWith('video/')) return file;
  const { path } = await frames.make({ uri: media.path }, posterMoment);
  return { ...file, poster: `data:image/png;base64,${await files.readBase64(path)}` };
}

/**
 * The parent keys this by the file's URI, so another file mounts a fresh preview instead of
 * reusing the old player.
 */
function Preview({ file: { uri, poster } }: { file: AttachedFile }) {
  const openImages = useOpenImageCollection();
  const { unlockAllOrientations } = useOrientation();
  // This return stands below both hooks, since React needs them called in the same order on each
  // render.
  if (poster) return <VideoPlayer url={uri} poster={poster} muted style={styles.preview} />;
  const open = () => {
    void unlockAllOrientations(); // the viewer turns the phone back as it closes
    openImages({
      images: [{ thumb: uri, url: uri }],
      mediaType: 'photo',
      disableFooter: true,
      showPageIndicator: false,
    });
  };
  return (
    <AppTouchableOpacity aria-label={t('appFeedback:openMedia')} onPress={open} style={styles.preview}>
      <AppImage source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />
    </AppTouchableOpacity>
  );
}

interface Props {
  namespace: FeedbackTexts;
  file: AttachedFile | undefined;
  onChange(file: AttachedFile | undefined): void;
}

/** One photo or video that shows what the member means. */
export function Attachment({ namespace, file, onChange }: Props) {
  const { global, colors } = useTheme();
  const [isBusy, setBusy] = useState(false);
  // The parent is told only once the poster is ready. If making it fails, onChange isn't called
  // and a file attached earlier stays.
  const attach = async (media: PickedMedia) => {
    setBusy(true);
    try {
      onChange(await withPoster(media));
    } catch {
      dialogs.alert(t('newReply:fxMediaErrorTitle'), t('newReply:fxMediaErrorUnsupportedVideo'));
    } finally {
      // Runs after success and failure alike; otherwise the button would stay busy after a video
      // that can't be read.
      setBusy(false);
    }
  };
  const remove = () => {
    // Must come before onChange, as it applies to the layout that the removal brings about.
    motion.animateNextLayout();
    onChange(undefined);
  };
  const removeColor = isColorDark(colors.secondaryButtonBg)
    ? colors.secondaryButtonColor
    : colors.warningColor;
  return (
    <View style={styles.area}>
      {file ? (
        <>
          <Preview key={file.uri} file={file} />
          <AppButton
            global={global}
            isSecondary
            label={t(`${namespace}:deleteMedia`)}
            labelStyle={{ color: removeColor }}
            onPress={remove}
          />
        </>
      ) : null}
      <AvatarImageUpload
        t={t}
        title={t(`${namespace}:optionsTitle`)}
        bothMimeTypes
        imageRequested={(_path, _kind, media) => void attach(media)}
      >
        {choose => (
          <AddButton label={t(`${namespace}:uploadMedia`)} isBusy={isBusy} onPress={() => void choose()} />
        )}
      </AvatarImageUpload>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { gap: 12 },
  preview: { width: '100%', height: 260, borderRadius: 10, overflow: 'hidden' },
});
