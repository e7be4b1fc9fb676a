import { useLeaveGuard } from '../../members/editing/useLeaveGuard';
import { useRichTextIsActive } from '../editor/richText';
import { holdsAny } from '../frame/attachments';
import type { ComposerPageProps } from '../types';

interface Props {
  composer: ComposerPageProps;
  isEdit: boolean;
  isUpdated: boolean; // of an edit: its text or what is attached
  isRetitled: boolean;
  isDone: boolean;
}

/** A post that was begun doesn't go by one press. */
export function UnsentGuard({ composer, isEdit, isUpdated, isRetitled, isDone }: Props) {
  const holdsText = useRichTextIsActive();
  const isWritten = isEdit ? isUpdated : holdsText || holdsAny(composer);
  useLeaveGuard(!isDone && (isWritten || isRetitled), isEdit ? 'profile' : 'composer');
  return null;
}
