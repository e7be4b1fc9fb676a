/*
 * Builds the action buttons for a folder on its own screen and for a single document. Each button
 * is a config made by `single`, which ties it to one check, and `filterActions` gets the configs
 * in display order together with the item they are for. A `doFunction` gives back either a request
 * action or a function to run later, so whatever handles the press has to cope with both. Modals,
 * toasts and navigation come in as callbacks through the options; nothing here keeps state.
 */
import { t } from '@/config/languages/i18n';
import { shareToFiles } from '@/content/files/shareToFiles';
import { isPhoneFull } from '@/platform/errors';
import { sharing } from '@/platform/sharing';
import type { DocumentViewModel } from '@/store/viewModels/media';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { glyph } from '@/ui/icons/glyph';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';
import { reportAction } from '@/ui/itemActions/reportAction';
import type { tell } from '@/ui/toasts/tell';

import { deleteDocumentRequest, documentUpdateRequest, foldersTreeRequest } from './data/documentActions';
import { downloadName } from './names';

type Config = ActionConfig<DocumentViewModel>;
type May = NonNullable<DocumentViewModel['userPermissions']>;

/**
 * `button` is spread last, so a spec that sets `isNavigation` itself overrides the true given
 * here.
 */
const single = (
  check: (may: May, document: DocumentViewModel) => unknown,
  button: ActionButtonSpec<DocumentViewModel>,
): Config => ({
  flow: [
    {
      // Without `userPermissions` a permission reads as undefined, so the check fails quietly
      // instead of throwing.
      check: document => check(document.userPermissions ?? {}, document),
      buttons: [{ isNavigation: true, ...button }],
    },
  ],
});

interface Common {
  token: string | null | undefined;
  showToast: typeof tell;
  openPrivacyModal(): void;
  openMoveModal(): void;
}

const downloadConfig = ({ token, showToast }: Common) =>
  single(may => may.download, {
    icon: glyph('cloud-download'),
    label: 'documents:download',
    // The outer function takes the document, the inner one starts the download when run. `void`
    // drops the promise, so the outcome is told through the callbacks alone.
    doFunction: document => () =>
      void shareToFiles(
        document.downloadUrl ?? '',
        token,
        downloadName(document),
        true,
        {
          beginCallback: () => showToast(t('documents:downloadInProgress')),
          // A full phone gets its own message, since trying again won't help until there is room.
          failCallback: error =>
            showToast(t(isPhoneFull(error) ? 'common:disk_full' : 'common:failDefaultMessage'), 'error'),
        },
        true,
      ),
  });

/**
 * Holds back only the toast for a copied link; those of a download come without delay.
 */
const toastDelay = 500; // ms

const copyConfig = ({ showToast }: Common) =>
  single(may => may.copy_download_link, {
    icon: glyph('copy'),
    label: 'documents:copyUrl',
    doFunction:
      ({ downloadUrl }) =>
      () => {
        sharing.copy(downloadUrl ?? '');
        setTimeout(() => showToast(t('documents:copiedUrl'), 'success'), toastDelay);
      },
  });

const moveConfig = ({ openMoveModal }: Common) =>
  single(may => may.move, {
    icon: glyph('folder-move'),
    label: 'documents:move',
    doFunction({ groupId, userId }) {
      // Opening waits for the next frame, so the request below is returned first and can reach the
      // store before the modal reads the tree.
      requestAnimationFrame(openMoveModal);
      // One owner is named, never both: groupId 7 gives group_id 7 and no user, while groupId 0
      // with userId 3 gives user_id 3 alone.
      return foldersTreeRequest({
        hierarchical: false,
        group_id: groupId || undefined,
        user_id: groupId ? undefined : userId,
      });
    },
  });

const privacyConfig = ({ openPrivacyModal }: Common) =>
  single(may => may.edit_privacy, {
    icon: glyph('lock'),
    label: 'documents:editPrivacy',
    // Hands the callback over uncalled; calling it here would open the modal before the button's
    // function is run.
    doFunction: () => openPrivacyModal,
  });

/**
 * A constant and not a function like the others, as it needs nothing from the options.
 */
const deleteConfig = single(may => may.delete, {
  icon: glyph('trash'),
  label: 'documents:delete',
  danger: true,
  confirmMessage: 'photos:deleteConfirm',
  doFunction: ({ id = 0, type = 'document' }) => deleteDocumentRequest(id, type),
});

interface FolderOptions extends Common {
  canUpload: boolean;
  uploadFiles(): void;
  createFolder(): void;
}

/** What the member may do with a folder, from its own screen. */
export const folderActionButtons = (folder: DocumentViewModel, options: FolderOptions) =>
  filterActions(
    [
      single(() => options.canUpload, {
        icon: glyph('file-upload'),
        label: 'documents:uploadFiles',
        doFunction: () => options.uploadFiles,
      }),
      single(() => options.canUpload, {
        icon: glyph('folder-alt'),
        label: 'documents:createFolder',
        doFunction: () => options.createFolder,
      }),
      downloadConfig(options),
      copyConfig(options),
      single(may => may.rename, {
        icon: glyph('edit'),
        label: 'documents:rename',
        promptMessage: 'documents:renameFolderText',
        // The prompt opens with the present title, which is why an unchanged one has to be caught
        // below.
        promptDefaultValue: ({ title }) => title ?? '',
        doFunction(document, title = '') {
          // Undefined means that there is nothing to send. For a folder "Regatta", both "  " and
          // "Regatta" end here, while "Regatta 2" goes on to the request.
          if (!title.trim() || title === document.title) return undefined;
          return documentUpdateRequest(document, { title });
        },
      }),
      moveConfig(options),
      privacyConfig(options),
      deleteConfig,
    ],
    folder,
  );

interface DocumentOptions extends Common {
  rename(): void;
  openPost(id: number): void; // and closes what shows the document
  isActivityComponentEnabled: boolean;
  /**
   * Without it the report button is left out of the list altogether.
   */
  onReport?(id: number | undefined, document: DocumentViewModel): void;
}

/** What the member may do with a document. One of a private message can be kept, no more. */
export function documentActionButtons(document: DocumentViewModel, options: DocumentOptions) {
  const { onReport, isActivityComponentEnabled, openPost } = options;
  const keeping = [downloadConfig(options), copyConfig(options)];
  // Returns before the other buttons are put together, whatever permissions the record carries.
  if (document.privacy === 'message') return filterActions(keeping, document);
  return filterActions(
    [
      ...keeping,
      single(may => may.rename, {
        icon: glyph('edit'),
        label: 'documents:rename',
        doFunction: () => options.rename,
      }),
      moveConfig(options),
      single(may => isActivityComponentEnabled && may.edit_privacy === 0 && may.edit_post_privacy, {
        icon: glyph('lock'),
        label: 'documents:editPostPrivacy',
        // `edit_post_privacy` is both the permission and the id of the post to open, so 57 opens
        // post 57. The check has already turned down 0 and undefined; the fallback only satisfies
        // the type. That check also wants `edit_privacy` to be exactly 0, whereas `privacyConfig`
        // wants it truthy, so no document passes both.
        doFunction:
          ({ userPermissions: may }) =>
          () =>
            openPost(may?.edit_post_privacy ?? 0),
      }),
      privacyConfig(options),
      ...(onReport ? [reportAction(onReport, document.report_button_text)] : []),
      deleteConfig,
    ],
    document,
  );
}
