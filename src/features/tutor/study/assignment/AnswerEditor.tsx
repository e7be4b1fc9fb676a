import { useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { useRichText } from '@/kits/composer/editor/richText';
import type { EditorHandle } from '@/kits/composer/editor/types';

import { WritingField } from '../../WritingField';

/** Begins with what the member has written so far, here or on the site. */
export function AnswerEditor({ draft }: { draft?: string }) {
  const editor = useRef<EditorHandle>(null);
  const { text } = useRichText();
  const [initialHtml] = useState(text || draft);
  return (
    <WritingField
      editor={editor}
      placeholder={t('assignment:writeAnswer')}
      initialHtml={initialHtml}
      minHeight={200}
      maxHeight={400}
    />
  );
}
