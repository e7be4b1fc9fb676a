import { type Dispatch, type SetStateAction, useMemo } from 'react';

import { nameOfPicked } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { files } from '@/platform/files';
import type { PickedMedia } from '@/platform/picker/types';
import { frames } from '@/platform/video';
import { useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { noteCopies } from '../pickers/pickedCopies';
import { pickFile, pickImage, takePicture } from '../pickers/pickers';
import type { PickedDocument } from '../types';
import type { Attachments } from './attachments';
import { type LeftAttachments, stillThere } from './keptAttachments';
import type { CreatePostProps } from './props';

const listed = <T>(picked: T | readonly T[]): readonly T[] =>
  Array.isArray(picked) ? picked : [picked as T];

const earliest = 50; // ms: the first frames of many videos are black
const withoutDuration = 100; // ms

const posterMoment = (duration: number | undefined) =>
  duration ? Math.floor(Math.random() * (duration - earliest + 1)) + earliest : withoutDuration;

/** Opens the phone's pickers and uploads at once what the member picks, and what was still on its way when the app ended. */
export function useSelection(
  props: CreatePostProps,
  attachments: Attachments,
  closeGifs: () => void,
  setStilled: Dispatch<SetStateAction<readonly string[]>>,
) {
  const latest = useLatest({ ...props, ...attachments });
  const { getState } = useAppStore();
  return useMemo(() => {
    const limit = (name: (typeof Settings)[keyof typeof Settings]) =>
      getPlatformSettings(getState())[name] as number | undefined;

    const picked = new Map<string, PickedMedia>();
    const uploadPhotos = (photos: PickedMedia | readonly PickedMedia[]) => {
      const { mediaUploadRequestAction, componentType, group_id: groupId } = latest.current;
      for (const photo of listed(photos)) {
        const { path, mime, height, width } = photo;
        picked.set(path, photo);
        mediaUploadRequestAction?.(path, mime, nameOfPicked(photo), 'uri', componentType, groupId, {
          height,
          width,
        });
      }
    };

    const uploadVideo = async (video: PickedMedia) => {
      const { path, mime, duration } = video;
      picked.set(path, video);
      setStilled(before => [...before, path]); // nothing goes out without it
      try {
        const poster = await frames.make({ uri: path }, posterMoment(duration));
        noteCopies([poster.path]);
        const data = `data:image/png;base64,${await files.readBase64(poster.path)}`;
        const { videoUploadRequestAction, componentType, group_id: groupId } = latest.current;
        videoUploadRequestAction?.(path, mime, nameOfPicked(video), data, 'uri', componentType, groupId);
      } finally {
        setStilled(before => before.filter(each => each !== path));
      }
    };
    const uploadVideos = (videos: PickedMedia | readonly PickedMedia[]) => {
      const refuse = () =>
        dialogs.alert(t('newReply:fxMediaErrorTitle'), t('newReply:fxMediaErrorUnsupportedVideo'));
      for (const video of listed(videos)) uploadVideo(video).catch(refuse);
    };

    const uploadDocuments = (documents: PickedDocument | readonly PickedDocument[]) => {
      const { documentUploadRequestedAction, componentType, group_id: groupId } = latest.current;
      for (const document of listed(documents))
        documentUploadRequestedAction?.(document, componentType, groupId);
    };

    const photoLimits = () => ({
      uploadedImagesCount: latest.current.fxMediaLocal.length + latest.current.fxMedia.length,
      maxSize: limit(Settings.MAX_SIZE_ALLOWED_MEDIA),
      uploadLimit: limit(Settings.MAX_UPLOAD_LIMIT_MEDIA_PER_BATCH),
    });
    const videoSize = () => limit(Settings.MAX_SIZE_ALLOWED_VIDEO);

    const pickers = {
      takePicture: (doneCallback?: () => void) =>
        void takePicture({ t, handleSelection: uploadPhotos, doneCallback, ...photoLimits() }),
      pickImage: (doneCallback?: () => void) =>
        void pickImage({ t, handleSelection: uploadPhotos, doneCallback, type: 'photo', ...photoLimits() }),
      takeVideo: (doneCallback?: () => void) =>
        void takePicture({
          t,
          handleSelection: uploadVideos,
          doneCallback,
          mediaType: 'video',
          maxSize: videoSize(),
        }),
      pickVideo: (doneCallback?: () => void) =>
        void pickImage({
          t,
          handleSelection: uploadVideos,
          doneCallback,
          type: 'video',
          maxSize: videoSize(),
          uploadLimit: limit(Settings.MAX_UPLOAD_LIMIT_VIDEO_PER_BATCH),
        }),
      pickFile: () => void pickFile({ t, handleDocSelection: uploadDocuments }),
      onUploadImagePress: closeGifs,
    };
    const goOn = async ({ photos, videos, documents }: LeftAttachments) => {
      uploadPhotos(await stillThere(photos, ({ path }) => path));
      uploadVideos(await stillThere(videos, ({ path }) => path));
      uploadDocuments(await stillThere(documents, ({ uri }) => uri));
    };
    return { pickers, picked, goOn };
  }, [latest, getState, closeGifs, setStilled]);
}
