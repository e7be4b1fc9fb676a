/*
 * Builds the list of menu entries for a photo or video from the permissions on its record. Each
 * config pairs a check with a button, and filterActions receives the configs together with the
 * photo. Some buttons return a store action, others a function that calls back into the viewer to
 * open a window, start a download or close it. The move entry does both: it opens its window and
 * returns the request for the albums shown there.
 */
import { muteActivityActions } from '@/kits/posts/itemActions';
import type { MediaRecord } from '@/records/media';
import { glyph } from '@/ui/icons/glyph';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';
import { reportAction } from '@/ui/itemActions/reportAction';

import { albumTreeRequest, deletePhotos } from '../single/mediaActions';

/** A photo or video, with what the viewer knows of its post. */
export type PhotoItem = MediaRecord & {
  /**
   * The post of this very item; parentActivityId is handed on when the photo is deleted.
   */
  activityId?: number;
  parentActivityId?: number;
  isDownloading?: boolean;
  can_mute?: boolean;
  is_muted?: boolean;
};
type Config = ActionConfig<PhotoItem>;

interface Options {
  photo: PhotoItem;
  handleClose(): void; // of the viewer
  openPost(id: number): void;
  openPrivacyModal(): void;
  openMoveModal(): void;
  openThumbModal(): void;
  onDisabledMovePress(): void;
  isMoveButtonEnabled?: boolean;
  download(photo: PhotoItem): void;
  isActivityComponentEnabled: boolean;
  showActionButtons?: boolean;
  onReport?(id: number, photo: PhotoItem): void;
}

const thumbnailConfig = ({ openThumbModal }: Options): Config => ({
  flow: [
    {
      // Needs both the type and the permission, so a photo never gets this entry even if
      // upload_poster is set.
      check: ({ type, user_permissions: may }) => type === 'video' && may?.upload_poster,
      buttons: [
        {
          icon: glyph('image'),
          label: 'videos:changeThumbnail',
          isNavigation: true,
          // Waits for the next frame, so the window does not open in the midst of handling the
          // press.
          doFunction: () => () => void requestAnimationFrame(openThumbModal),
        },
      ],
    },
  ],
});

/** A photo of a comment belongs to no album. */
const movePhotoConfig = ({ photo, openMoveModal, onDisabledMovePress }: Options): Config => ({
  flow: [
    {
      // The permission decides whether the entry is there. With privacy "comment" it still
      // appears, but inactive, and a press explains why.
      check: ({ user_permissions: may }) => may?.move,
      buttons: [
        {
          icon: glyph('image-move'),
          label: 'documents:move',
          isNavigation: true,
          isInactive: photo.privacy === 'comment',
          onInactivePress: onDisabledMovePress,
          // The returned request fills the album tree that PhotoMove reads; that window does not
          // load it by itself on opening. A group_id of 0 is sent as undefined, so the request is
          // not tied to a group.
          doFunction({ user_id, group_id }) {
            requestAnimationFrame(openMoveModal);
            return albumTreeRequest({ all: 1, user_id, group_id: group_id || undefined });
          },
        },
      ],
    },
  ],
});

const downloadConfig = (download: Options['download']): Config => ({
  flow: [
    {
      // The order of the two steps matters: while nothing is downloading, both checks hold, and
      // the working button has to come first. During a download only the second one holds, which
      // gives an inactive entry.
      check: ({ user_permissions: may, isDownloading }) => may?.download && !isDownloading,
      buttons: [
        {
          icon: glyph('cloud-download'),
          label: 'documents:download',
          isNavigation: true,
          doFunction: photo => () => download(photo),
        },
      ],
    },
    {
      check: ({ user_permissions: may }) => may?.download,
      buttons: [
        {
          icon: glyph('cloud-download'),
          label: 'documents:downloadInProgress',
          isInactive: true,
          isNavigation: true,
        },
      ],
    },
  ],
});

/** Photos of a post are seen by those who see the post. */
const postPrivacyConfig = ({ isActivityComponentEnabled, handleClose, openPost }: Options): Config => ({
  flow: [
    {
      // Applies when the item's own privacy is locked, with edit_privacy exactly 0; undefined does
      // not count. edit_post_privacy holds the id of the post: with 0 and 52, the button opens
      // post 52.
      check: ({ user_permissions: may }) =>
        isActivityComponentEnabled && may?.edit_privacy === 0 && may.edit_post_privacy,
      buttons: [
        {
          icon: glyph('lock'),
          label: 'documents:editPostPrivacy',
          isNavigation: true,
          doFunction:
            ({ user_permissions: may }) =>
            () => {
              // The viewer closes first, so that it does not lie over the post that opens next.
              handleClose();
              if (may?.edit_post_privacy) openPost(may.edit_post_privacy);
            },
        },
      ],
    },
  ],
});

const privacyConfig = ({ openPrivacyModal }: Options): Config => ({
  flow: [
    {
      // Truthy here and exactly 0 in postPrivacyConfig, so the two privacy entries never hold at
      // once.
      check: ({ user_permissions: may }) => may?.edit_privacy,
      buttons: [
        {
          icon: glyph('lock'),
          label: 'documents:editPrivacy',
          isNavigation: true,
          // Returns the callback itself instead of calling it, so building the action opens
          // nothing.
          doFunction: () => openPrivacyModal,
        },
      ],
    },
  ],
});

const deletePhotoConfig = ({ handleClose }: Options): Config => ({
  flow: [
    {
      check: ({ user_permissions: may }) => may?.delete,
      buttons: [
        {
          icon: glyph('trash'),
          label: 'photos:delete',
          danger: true,
          isNavigation: true,
          confirmMessage: 'photos:deleteConfirm',
          doFunction({ id, parentActivityId }) {
            // Closes before the deletion is sent, so the viewer does not remain on a photo that is
            // going away.
            handleClose();
            return deletePhotos([id], parentActivityId);
          },
        },
      ],
    },
  ],
});

/** What the member may do with the photo or video on the screen. */
export function photoActionButtons(options: Options) {
  // Left out, showActionButtons counts as true; only an explicit false cuts the menu down to the
  // report entry.
  const { photo, onReport, showActionButtons = true } = options;
  // An empty list when there is no onReport, so it can be spread below without a further check.
  const report = onReport ? [reportAction<PhotoItem>(onReport, photo.report_button_text)] : [];
  if (!showActionButtons) return filterActions(report, photo);
  return filterActions(
    [
      thumbnailConfig(options),
      ...(options.isMoveButtonEnabled ? [movePhotoConfig(options)] : []),
      downloadConfig(options.download),
      postPrivacyConfig(options),
      privacyConfig(options),
      ...report,
      deletePhotoConfig(options),
      muteActivityActions(photo.activityId) as unknown as Config,
    ],
    photo,
  );
}
