import { refuse } from './manners';
import type { SentFile } from './types';

export type UploadKind = 'media' | 'video' | 'document' | 'picture';
export type Upload = {
  id: number;
  kind: UploadKind;
  member: number;
  file: SentFile;
  path: string; // below the site's address
  isClaimed: boolean;
};

/** Files that members sent. They stay in memory; beyond 200 MB the oldest go. */
export type Uploads = {
  keep(kind: UploadKind, member: number, file: SentFile): Upload;
  get(id: unknown): Upload | undefined;
  at(path: string): Upload | undefined;
  claim(id: unknown, member: number, kind: UploadKind): Upload; // once, by its sender
  drop(id: unknown, member: number): Upload;
};

const mostBytes = 200 * 1024 * 1024;
const firstId = 3_300_001;

const attachments = 10_000_000;

/** What is attached has an id as a file beside the one as a photo or document; an edited post names the file's. */
export const attachmentIdOf = (row: { id: number; upload?: number }) => row.upload ?? row.id + attachments;
export const ofAttachment = (id: unknown) => Number(id) - attachments;

const smallCover = 20_000; // bytes; pictures of less look blurred across a screen

/** BuddyPress has stored the cover by then. */
export function refuseSmallCover({ size }: SentFile) {
  if (size < smallCover)
    refuse(400, 'bp_rest_attachments_cover_upload_error', 'You have selected a rather small image.', {
      reason: 'image_too_small',
    });
}

export function makeUploads(): Uploads {
  const kept = new Map<number, Upload>();
  let bytes = 0;
  let nextId = firstId;

  const forget = (upload: Upload) => {
    kept.delete(upload.id);
    bytes -= upload.file.size;
  };
  const own = (id: unknown, member: number) => {
    const upload =
      kept.get(Number(id)) ?? refuse(404, 'rest_upload_not_found', 'This upload is no longer here.');
    if (upload.member !== member) refuse(403, 'rest_forbidden', 'This upload belongs to another member.');
    return upload;
  };

  return {
    keep(kind, member, file) {
      const id = nextId++;
      const name = file.name.replace(/^.*[/\\]/, '').replace(/[^\p{L}\p{N}._-]+/gu, '-') || 'file';
      const path = `/wp-content/uploads/sent/${id}/${encodeURIComponent(name)}`;
      const upload = { id, kind, member, file, path, isClaimed: false };
      kept.set(id, upload);
      bytes += file.size;
      for (const old of kept.values()) {
        if (bytes <= mostBytes || old === upload) break;
        forget(old);
      }
      return upload;
    },
    get: id => kept.get(Number(id)),
    at: path => kept.get(Number(/\/sent\/(\d+)\//.exec(path)?.[1])),
    claim(id, member, kind) {
      const upload = own(id, member);
      if (upload.kind !== kind) refuse(400, 'rest_upload_invalid_type', 'This upload is of another kind.');
      if (upload.isClaimed) refuse(400, 'rest_upload_claimed', 'This upload is in use already.');
      upload.isClaimed = true;
      return upload;
    },
    drop(id, member) {
      const upload = own(id, member);
      if (upload.isClaimed) refuse(400, 'rest_upload_claimed', 'This upload is in use already.');
      forget(upload);
      return upload;
    },
  };
}
