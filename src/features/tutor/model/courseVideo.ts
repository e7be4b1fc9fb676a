import type { TutorVideoRecord } from '@/records/tutor';

export const isHtmlContent = (text = ''): boolean => /<[^<>]+>/.test(text);

/** Where the first frame, video or source of a page gets its film. */
export function extractVideoUrlFromHtml(html = ''): string | undefined {
  const [, double, single] =
    /<(?:iframe|video|source)\b[^<>]*?\ssrc\s*=\s*(?:"([^"]+)"|'([^']+)')/i.exec(html) ?? [];
  return (double ?? single)?.replaceAll(/&(?:amp|#0*38|#x0*26);/gi, '&');
}

/** The address of a course's or a lesson's video; "" when there is none. */
export function getVideoUrl(video: Partial<TutorVideoRecord> | null | undefined): string {
  switch (video?.source) {
    case 'youtube':
    case 'vimeo':
    case 'external_url':
    case 'bunnynet':
      return video[`source_${video.source}`] ?? '';
    case 'embedded': {
      const { source_embedded: embedded = '' } = video;
      return (isHtmlContent(embedded) ? extractVideoUrlFromHtml(embedded) : embedded) ?? '';
    }
    case 'html5':
      return video.video_attachment_url ?? '';
    case 'shortcode':
      return /<source\b[^<>]*?\ssrc="([^"]*)"/i.exec(video.video_shortcode_html ?? '')?.[1] ?? '';
    default:
      return '';
  }
}

/** A fragment as a page of its own, on the site's ground. */
export const getStylesHTML = (fragment: string, { bodyBg }: { bodyBg: string }): string =>
  `<!doctype html><html><body style="background-color: ${bodyBg}">${fragment}</body></html>`;
