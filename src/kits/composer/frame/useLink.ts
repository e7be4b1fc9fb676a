import { type RefObject, useEffect, useMemo, useRef, useState } from 'react';

import { debounce } from '@/common/records';
import type { LinkPreviewRecord } from '@/records/common';
import { useAppStore } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { EditorHandle } from '../editor/types';
import { returnHrefUrl } from '../tiles/postText';
import type { TextHandle } from '../types';
import { findLink } from './linkFinder';
import type { CreatePostProps } from './props';
import { isEditor } from './textHandle';

const readinessCheck = 250; // ms
const quiet = 1000; // ms without a change before the text is searched

/** The editor's page needs a moment until it can be listened to. */
function useReadyEditor(textInputRef: RefObject<TextHandle | null>): EditorHandle | undefined {
  const [editor, setEditor] = useState<EditorHandle>();
  useEffect(() => {
    if (editor) return undefined;
    const look = () => {
      if (isEditor(textInputRef.current)) setEditor(textInputRef.current);
    };
    look(); // who types at once is heard, too
    const timer = setInterval(look, readinessCheck);
    return () => clearInterval(timer);
  }, [editor, textInputRef]);
  return editor;
}

/** The first link in the text, with the preview that the site has made of it. */
export function useLink(props: CreatePostProps, onWritten: () => void) {
  const { textInputRef, previewEnabled = false, previewReduxState, previewData, linkEmbedUrl } = props;
  const { getState } = useAppStore();
  const latest = useLatest({ ...props, onWritten });
  const [url, setUrl] = useState<string | null>(() =>
    previewData ? (returnHrefUrl(previewData, linkEmbedUrl) ?? null) : null,
  );

  const removed = useRef<string>(null); // stays away, though the text still names it

  const editor = useReadyEditor(textInputRef);
  useEffect(() => {
    if (!editor) return undefined;
    const search = debounce((html: string) => {
      const found = findLink(html, getState().config.server_url ?? '');
      if (found && found !== removed.current) setUrl(found);
    }, quiet);
    const follow = ({ html }: { html: string }) => {
      latest.current.onWritten();
      if (previewEnabled) search(html);
    };
    editor.on('html-change', follow);
    return () => editor.off('html-change', follow);
  }, [editor, previewEnabled, getState, latest]);

  useEffect(() => {
    const { previewDataRequestAction, previewComponent } = latest.current;
    if (url) previewDataRequestAction?.(url, previewComponent);
  }, [url, latest]);

  const [held, setHeld] = useState<{ url: string | null; count: number; preview?: LinkPreviewRecord }>({
    url: null,
    count: 0,
  });
  const count = previewReduxState?.previewResult.size ?? 0;
  if (held.url !== url || held.count !== count) {
    const found = url ? previewReduxState?.previewResult.get(url) : undefined;
    // Other pages empty the store of previews when they go.
    const isKept = found === '' || (found === undefined && held.url === url);
    setHeld({ url, count, preview: isKept ? held.preview : found });
  }

  return useMemo(
    () => ({
      url,
      preview: held.preview,
      remove() {
        removed.current = url;
        setUrl(null);
        if (url) latest.current.previewRemoveAction?.(url);
      },
    }),
    [url, held.preview, latest],
  );
}
