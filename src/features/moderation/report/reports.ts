/*
 * Keeps in the store how three requests stand: the one for the categories of a report, a report of
 * content and a report of a member. Each goes from loading to success or failure, and its reducer
 * answers to three actions of its own, returning the state object it was given for any other. The
 * two reports start from empty state with each attempt, while the categories outlive a new
 * request.
 */
import type { ReportAnswerRecord, ReportFormRecord } from '@/records/moderation';
import { type AnyAction, isAction } from '@/store/actions';

interface Categories {
  isLoading: boolean;
  categories: readonly ReportFormRecord[] | null;
  errorCode: string | null;
  errorMessage: string | null;
}

interface MemberReport {
  isLoading: boolean;
  successReportResponse: ReportAnswerRecord | null;
  errorMessage: string | null;
}

interface ContentReport extends MemberReport {
  errorCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    reportContentCategories: Categories;
    reportContentRequest: ContentReport;
    reportUser: MemberReport;
  }
}

const noCategories: Categories = { isLoading: false, categories: null, errorCode: null, errorMessage: null };
const noMemberReport: MemberReport = { isLoading: false, successReportResponse: null, errorMessage: null };
const noContentReport: ContentReport = { ...noMemberReport, errorCode: null };

/** What a report can be about. Once loaded the list stays: the next form shows it at once. */
export const reportContentCategories = (state: Categories = noCategories, action: AnyAction): Categories => {
  // Only the old error goes here. A reload that fails leaves the loaded categories beside the new
  // error, so a set errorCode doesn't mean that categories is null.
  if (isAction(action, 'REPORT_CONTENT_CATEGORIES_LOADING'))
    return { ...state, isLoading: true, errorCode: null, errorMessage: null };
  if (isAction(action, 'REPORT_CONTENT_CATEGORIES_SUCCESS'))
    return { ...state, isLoading: false, categories: action.categories };
  if (isAction(action, 'REPORT_CONTENT_CATEGORIES_FAILURE')) {
    const { errorCode, errorMessage } = action;
    return { ...state, isLoading: false, errorCode, errorMessage };
  }
  return state;
};

export const reportContentRequest = (
  state: ContentReport = noContentReport,
  action: AnyAction,
): ContentReport => {
  // Starting from noContentReport drops the answer and the error of the report before. Success and
  // failure can then spread the state without clearing each other's fields.
  if (isAction(action, 'REPORT_CONTENT_LOADING')) return { ...noContentReport, isLoading: true };
  if (isAction(action, 'REPORT_CONTENT_SUCCESS'))
    return { ...state, isLoading: false, successReportResponse: action.response };
  if (isAction(action, 'REPORT_CONTENT_FAILURE')) {
    const { errorCode, errorMessage } = action;
    return { ...state, isLoading: false, errorCode, errorMessage };
  }
  return state;
};

export const reportUser = (state: MemberReport = noMemberReport, action: AnyAction): MemberReport => {
  if (isAction(action, 'REPORT_USER_LOADING')) return { ...noMemberReport, isLoading: true };
  if (isAction(action, 'REPORT_USER_SUCCESS'))
    return { ...state, isLoading: false, successReportResponse: action.response };
  if (isAction(action, 'REPORT_USER_FAILURE'))
    return { ...state, isLoading: false, errorMessage: action.errorMessage };
  return state;
};
