import { getUTCDateTime } from '@/common/dates';
import { removeEmptyValues, type Id } from '@/common/records';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import type { MessageParams } from '@/kits/messages/records';
import type { GroupMessageBody, MessageBody } from '@/records/messages';
import type { Sent } from '@/store/sending/matching';
import type { RootState } from '@/store/state';

interface Sending {
  params: MessageParams;
  hash: number;
  isLive: boolean; // the site then announces the message under its hash
  senderId?: Id;
  isAgain?: boolean; // written earlier, and sent only now
}

/** What is sent of a message. A reply names no recipients: its conversation has them. */
export function messageBodyOf({
  params,
  hash,
  isLive,
  senderId,
  isAgain,
}: Sending): MessageBody & GroupMessageBody {
  const { medias, videos, files, gif, recipients, ...texts } = params;
  const isReply = Boolean(params.id && !params.group_id);
  const body = {
    ...(isLive && { send_at: getUTCDateTime(isAgain ? new Date() : new Date(hash)), hash: String(hash) }),
    ...texts,
    recipients: isReply ? undefined : recipients,
    bp_documents: files?.map(({ id }) => id),
    bp_media_ids: medias?.map(({ upload_id: id }) => id),
    bp_videos: videos?.map(({ upload_id: id }) => id),
    media_gif: gif,
    sender_id: params.group_id ? undefined : senderId,
  };
  return removeEmptyValues(body, true) as MessageBody & GroupMessageBody;
}

/** By what a message is known again when its answer has got lost. */
export function sentOf(state: RootState, params: MessageParams): Sent {
  const { id, group_id: group, recipients = [], medias, videos, files, gif } = params;
  const uploads = [medias, videos].map(kind => kind?.map(file => file.upload_id));
  return {
    state,
    kind: 'message',
    place: group ? [group, params.type, params.users_list] : (id ?? recipients),
    files: [...uploads, files?.map(file => file.id), gif?.url],
    text: params.message ?? '',
    isDatedHere: isLiveMessagingEnabled(state),
  };
}
