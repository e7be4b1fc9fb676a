import type { Set as ImmutableSet, Map as ImmutableMap } from 'immutable';
import type { ReactNode, RefObject } from 'react';
import type { ViewStyle } from 'react-native';

import type { AnimatedStyle } from '@/platform/animation';
import type { FilePart } from '@/platform/http/types';
import type { Size } from '@/platform/types';
import type { LinkPreviewFields, LinkPreviewRecord } from '@/records/common';
import type { DocumentUploadRecord, UploadRecord } from '@/records/media';
import type { AnyAction } from '@/store/actions';

import type { EditorHandle, PlainTextHandle } from './editor/types';

export type TextHandle = EditorHandle | PlainTextHandle;

export interface PhotoUpload extends UploadRecord {
  id?: number;
  menu_order?: number;
  order?: number;
  local_dimensions?: Size;
}

export type PickedDocument = Required<FilePart>;

export type DocumentUpload = DocumentUploadRecord & { fileName?: string };

export interface SelectedGif {
  gif: { url: string; mp4?: string } | null;
  image: { url: string } | null;
}

export type GifParam = { url: string; mp4: string } | null;

interface UploadFailure {
  path: string;
  errorCode: string;
}

/** What didn't arrive, by its path, with the request that sends it again. */
type FailedUploads = ImmutableMap<string, AnyAction>;

/** What the composers show of photos; paths name uploads until the site has given them an id. */
export interface MediaUploads {
  activePlayer: number | string | null;
  mediaLoading: ImmutableSet<string>;
  mediaRemoving: ImmutableSet<number>;
  mediaResult: ImmutableSet<{ path: string; media?: PhotoUpload; order?: number }>;
  mediaErrorMessageCode: UploadFailure | null;
  mediaFailed: FailedUploads;
  uploadOrder: readonly string[];
}

export interface VideoUploads {
  progress: ImmutableMap<string, number>; // whole percents
  mediaLoading: ImmutableSet<string>;
  mediaRemoving: ImmutableSet<number>;
  mediaResult: ImmutableSet<{ path: string; media?: UploadRecord }>;
  mediaErrorMessageCode: UploadFailure | null;
  mediaFailed: FailedUploads;
  updatingPoster: boolean;
  updatingPosterSuccess: boolean;
  updatingPosterError: string | null;
}

export interface DocumentUploads {
  documentLoading: ImmutableSet<PickedDocument>;
  documentResult: ImmutableSet<{ path: string; document: DocumentUpload }>;
  documentRemoving: ImmutableSet<number>;
  documentErrorMessageCode: string | null;
  documentFailed: ImmutableMap<PickedDocument, AnyAction>; // as with photos
}

export interface LinkPreviews {
  previewLoading: ImmutableSet<string>;
  previewResult: ImmutableMap<string, LinkPreviewRecord | ''>;
  previewErrorMessageCode: string | null;
}

/** What a composer hands to its screen when the member posts. */
export interface SubmitRecord {
  text: string; // HTML
  fxMedia: readonly PhotoUpload[];
  fxVideos: readonly UploadRecord[];
  fxFiles: readonly DocumentUpload[];
  gifParam: GifParam;
  previewParams: LinkPreviewFields;
}

type Draw = () => ReactNode;
type Pick = (doneCallback?: () => void) => void;

interface Attachments {
  fxMedia: readonly PhotoUpload[];
  fxMediaLocal: readonly string[];
  fxVideos: readonly UploadRecord[];
  fxVideosLocal: readonly string[];
  fxFiles: readonly DocumentUpload[];
  fxFilesLocal: readonly PickedDocument[];
  gifParam: GifParam;
  pollId?: number | null;
}

interface AttachmentStrips {
  defaultGifRenderer: Draw;
  defaultLocalMediaRenderer: Draw;
  defaultUploadedMediaRenderer: Draw;
  defaultLocalVideoRenderer: Draw;
  defaultUploadedVideoRenderer: Draw;
  defaultLocalFilesRenderer: Draw;
  defaultUploadedFilesRenderer: Draw;
}

interface Pickers {
  takePicture: Pick;
  pickImage: Pick;
  takeVideo: Pick;
  pickVideo: Pick;
  pickFile(): void;
  onUploadImagePress(): void;
}

/** What the screen's page gets to draw itself around the composer's state. */
export interface ComposerPageProps extends Attachments, AttachmentStrips, Pickers {
  onInputFocus(): void;
  selectedGif: SelectedGif;
  showGifSelector: boolean;
  handleSubmit(): Promise<void>;
  isWaiting: boolean; // for uploads: nothing can be sent yet
  isPosting: boolean; // "Post" was pressed, and the preview of a link is still to come
  handleGifRemove(): void;
  handleImageRemove(item: object | string, type: string): void;
  handleFileRemove(document: DocumentUpload): void;
  dismissWidgetModals(): void;
  defaultPollRenderer: Draw;
  defaultPreviewRenderer: Draw;
  aboveFooter: AnimatedStyle<ViewStyle>; // lets what has it end where the footer begins, also above the keyboard
  mentionsHeight: number; // of the members offered right above the keyboard, over the page
  mediaViewHeight: number;
  textInputRef: RefObject<TextHandle | null>;
}

/** What the row of buttons above the keyboard gets. */
export interface ComposerOptionsProps extends Attachments, AttachmentStrips, Pickers {
  isWaiting: boolean; // for uploads: nothing can be sent yet
  pollPress(): void;
  toggleGifSelector(isOpen?: unknown): void;
  photosEnabled?: boolean;
  videosEnabled?: boolean;
  gifsEnabled?: boolean;
  docsEnabled?: boolean;
  pollEnabled?: boolean;
  commentDisabled?: boolean;
  photosInactive: boolean;
  videosInactive: boolean;
  gifsInactive: boolean;
  docsInactive: boolean;
  mediaActive: boolean;
  videoActive: boolean;
  fileActive: boolean;
  pollActive: boolean;
  mediaViewHeight: number;
  textInputRef: RefObject<TextHandle | null>;
}
