import type { ReactNode, RefObject } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Id } from '@/common/records';
import type { ScreenNavigation } from '@/navigation/types';
import type { Size } from '@/platform/types';
import type { ActivityRecord } from '@/records/activity';
import type { GroupRecord } from '@/records/groups';
import type { UploadRecord } from '@/records/media';

import type {
  ComposerOptionsProps,
  ComposerPageProps,
  DocumentUpload,
  DocumentUploads,
  LinkPreviews,
  MediaUploads,
  PhotoUpload,
  PickedDocument,
  SelectedGif,
  SubmitRecord,
  TextHandle,
  VideoUploads,
} from '../types';

type Draw = () => ReactNode;

/** What a writing screen tells the composer that it wraps. */
export interface CreatePostProps {
  renderPage(page: ComposerPageProps): ReactNode;
  textInputRef: RefObject<TextHandle | null>;
  navigation: ScreenNavigation;
  routeName?: string;
  onSubmit?(post: SubmitRecord): void;
  mayBeEmpty?: boolean; // the screen says by itself what it misses

  photosEnabled?: boolean;
  videosEnabled?: boolean;
  gifsEnabled?: boolean;
  docsEnabled?: boolean;
  pollEnabled?: boolean;
  previewEnabled?: boolean;
  mentionsEnabled?: boolean;
  fullPageMentions?: boolean; // the picker takes the whole page above the footer
  plainText?: boolean;
  disableMedia?: boolean; // no buttons above the keyboard
  commentDisabled?: boolean;

  mediaReduxState?: MediaUploads;
  videosReduxState?: VideoUploads;
  uploadedFilesReduxState?: DocumentUploads;
  previewReduxState?: LinkPreviews;
  mediaUploadRequestAction?(
    path: string,
    mime: string,
    name: string,
    kind: 'uri',
    component: string | undefined,
    groupId: Id | undefined,
    dimensions: Size,
  ): void;
  videoUploadRequestAction?(
    path: string,
    mime: string,
    name: string,
    poster: string, // data address
    kind: 'uri',
    component: string | undefined,
    groupId: Id | undefined,
  ): void;
  documentUploadRequestedAction?(
    document: PickedDocument,
    component: string | undefined,
    groupId: Id | undefined,
  ): void;
  mediaRemovedAction?(item: object | string, kind: string, isNewPost: boolean): void;
  videoRemovedAction?(item: object | string, kind: string, isNewPost: boolean): void;
  documentRemovedAction?(document: Partial<DocumentUpload>, isNewPost: boolean): void;
  previewDataRequestAction?(url: string, component: 'activity' | 'forums' | undefined): void;
  previewRemoveAction?(url: string): void;
  previewComponent?: 'activity' | 'forums';

  componentType?: string;
  group_id?: Id;
  groupInfo?: GroupRecord | null;
  /**
   * Names the place where attachments wait when the app ends. None while something is on its way that wouldn't be known
   * again at a second try: they would come back beside what has arrived.
   */
  keptAt?: string;
  /** For pages that close without a question, and keep their text: whether what is attached waits there, too. */
  waitsWhenLeft?(): boolean;
  isOnItsWay?: boolean; // it goes on without the page, and may yet fail
  hasArrived?: boolean; // what was on its way when the page closed last
  pollId?: number | null;
  initialMediaState?: readonly PhotoUpload[];
  initialVideosState?: readonly UploadRecord[];
  initialFilesState?: readonly DocumentUpload[];
  initialGifValue?: SelectedGif;
  previewData?: string; // HTML of an edited post's preview
  linkEmbedUrl?: string;
  editingActivity?: Pick<ActivityRecord, 'id'> | null;
  isUpdated?: boolean;
  setIsUpdated?(isUpdated: boolean): void;
  createSuccess?: unknown; // each change to something truthy clears the composer

  renderKeybordOptions?(options: ComposerOptionsProps): ReactNode;
  renderToolBarHeader?: Draw;
  renderToolBarFooter?: Draw;
  hookApi?: 'addActivityScreenApi';
  animateBottom?: boolean; // the footer follows the keyboard
  skipAdjustHeightForTabBar?: boolean;
  skipSoftInputModeRest?: boolean;
  gifSelectorHeight?: number;
  gifModalProps?: object;
  mentionContainerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  keyboardOptionsBarStyle?: StyleProp<ViewStyle>;
  bottomSafeAreaStyle?: StyleProp<ViewStyle>;
}
