import { shortContent } from '@/common/text';
import { device } from '@/platform/device';

/** What a page tells the page screen. A text that is nothing else is the page's title. */
export type PageMessage =
  | { kind: 'pdf'; url: string }
  | { kind: 'download'; url?: string; fileName?: string; contentHeight: number }
  | { kind: 'image'; url: string } // held with a finger
  | { kind: 'title'; title: string }
  | { kind: 'action'; action: PageAction };

const actions = [
  'enable-single-webview-navigation',
  'enable-pull-refresh',
  'disable-pull-refresh',
  'force-disable-pull-refresh',
  'tutor_share_certificate',
] as const;
export type PageAction = (typeof actions)[number];

function read(text: string): Record<string, unknown> | undefined {
  try {
    return JSON.parse(text) as Record<string, unknown>;
  } catch {
    return undefined;
  }
}

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** The first rule that fits decides. Nothing for what the app doesn't know. */
export function readPageMessage(text: string): PageMessage | undefined {
  if (text.includes('"type":"pdf_url"')) {
    const url = textOf(read(text)?.url);
    return url && /^https?:\/\//i.test(url) ? { kind: 'pdf', url } : undefined;
  }
  if (device.os === 'android' && text.includes('"type":"download"')) {
    const notice = read(text);
    return (
      notice && {
        kind: 'download',
        url: textOf(notice.url),
        fileName: textOf(notice.fileName),
        contentHeight: Number(notice.contentHeight) || 0,
      }
    );
  }
  if (text.includes('action:')) {
    const action = actions.find(each => text === `action:${each}`);
    return action && { kind: 'action', action };
  }
  if (text.startsWith('image:')) {
    const url = text.slice('image:'.length);
    return /^https?:/i.test(url) ? { kind: 'image', url } : undefined; // what is drawn in the page can't be fetched
  }
  return { kind: 'title', title: shortContent(text) }; // sites write theirs as HTML
}
