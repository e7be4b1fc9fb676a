import { questionPage } from '@/common/htmlPages';
import { getExternalCodeSetup } from '@/hooks/registry';

/** A quiz question as a page of its own. */
export const wrapQuestionHtml = (html: string, css = '', isZoomCapped = true): string =>
  getExternalCodeSetup().quizApi.wrapQuestionHtmlFilter(questionPage(html, css, isZoomCapped), html, css);
