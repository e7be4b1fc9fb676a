/*
 * Shows the report form in a tall sheet and sends what is filled in. Categories come from the
 * store while a fresh copy is requested; submitting checks the answers, and either lists what is
 * missing or dispatches a report on a member or on content. The outcome returns through the store:
 * success closes the sheet after a short rest, failure puts its message where the missing answers
 * are listed. An unsent note is kept for the same item.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ReportParams } from '@/kits/people/openModeration';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Field } from '@/ui/inputs/Field';
import { ListFailure } from '@/ui/lists/ListFailure';
import { ListSpinner } from '@/ui/lists/ListSpinner';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useLittleRoom } from '@/ui/sharedHooks/useLittleRoom';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { type SheetProps, TallSheet } from '../TallSheet';
import { fetchCategories, reportContent, reportUser } from './reportActions';
import { ReportCategories } from './ReportCategories';
import { categoriesFor, defaultCategory, otherCategory, reportBody, reportErrors } from './reportForm';

interface Props extends SheetProps {
  reportParams: ReportParams;
}

/** A note about a member stays on the phone no longer than its writer. */
const useUnsentReport = createUnsent<{ chosen?: string; note: string }>({
  name: 'reports',
  isPersonal: true,
  // Keeps the report as it is, both the note and the chosen category.
  lasting: report => report,
});

const longestNote = 100; // letters, on the site too
const restAfterSuccess = 400; // ms

/** The categories that are known, while the site is asked for the newest. */
function useCategories({ itemType }: ReportParams) {
  const dispatch = useAppDispatch();
  const { categories, errorMessage } = useAppSelector(state => state.reportContentCategories);
  useEffect(() => {
    // Waits for the next frame before asking, and drops the request if the sheet is gone by then.
    const frame = requestAnimationFrame(() => dispatch(fetchCategories()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch]);
  // Stays empty until the store has categories. A failure matters to the form only then: known
  // categories are shown even if the newest request failed.
  return {
    categories: categories && categoriesFor(categories, itemType),
    hasFailed: errorMessage !== null,
    load: () => void dispatch(fetchCategories()),
  };
}

/** Sends the report; the sheet closes a moment after the site has taken it. */
function useSending({ reportParams, close }: Props, showErrors: (errors: readonly string[]) => void) {
  const dispatch = useAppDispatch();
  // Reports on members have their own slice and action. Both must be picked by the same test, or
  // the form would wait on a slice that its request does not change.
  const isMemberReport = reportParams.itemType === 'member';
  const { isLoading, successReportResponse, errorMessage } = useAppSelector(state =>
    isMemberReport ? state.reportUser : state.reportContentRequest,
  );
  // Success is looked at first and closes the sheet after 400 ms. An error leaves it open, with
  // the answers still there for another try.
  const { begin, sent } = useOwnRequest({ loading: isLoading, success: true }, () => {
    if (successReportResponse) setTimeout(close, restAfterSuccess);
    else if (errorMessage) showErrors([messageToShow(errorMessage, t)]);
  });
  // The slice is shared by all reports of its sort and may still hold an earlier answer, so a
  // response counts as taken only if this form has sent something.
  return {
    isLoading,
    isTaken: sent > 0 && Boolean(successReportResponse),
    send(category: string, note: string) {
      const body = reportBody(reportParams, category, note);
      // Has to come before the dispatch, so that the request is known as this form's own when its
      // loading starts.
      begin();
      dispatch(isMemberReport ? reportUser(body) : reportContent(body));
    },
  };
}

/** Tells the site's moderators about a member, or about something that a member has published. */
export function ReportModal(props: Props) {
  const { reportParams, ...sheet } = props;
  const { global } = useTheme();
  const scroller = useRef<ScrollView>(null);
  const { keyboardShown } = useKeyboard();
  const hasLittleRoom = useLittleRoom();
  // The type is part of the key because a member and a video can have the same id.
  const unsent = useUnsentReport(`${reportParams.itemType} ${reportParams.itemId}`);
  // Read once, on the first render; later changes to what is kept do not overwrite what is being
  // typed.
  const [left] = useState(unsent.read);
  const [chosen, setChosen] = useState(left?.chosen);
  const [note, setNote] = useState(left?.note ?? '');
  const [errors, setErrors] = useState<readonly string[]>([]);
  // The sheet can be swiped away only from the top of the list. Further down, the same drag has to
  // scroll back up.
  const [isAtTop, setAtTop] = useState(true);
  const { categories, hasFailed, load } = useCategories(reportParams);
  const { isLoading, isTaken, send } = useSending(props, setErrors);
  // Without a note nothing is kept, not even a chosen category; nor is a report that the site has
  // taken.
  useKeptOnLeaving(unsent, () => (note === '' || isTaken ? undefined : { chosen, note }));
  // A press or a kept choice goes before the site's default. While neither exists, newly loaded
  // categories can still change which one is selected.
  const category = chosen ?? (categories ? defaultCategory(categories) : undefined);

  /** The note is the last there is; the keyboard takes its place, and it grows. */
  const showNote = () => {
    // Runs on layout and on content changes. Without the check for the keyboard, the form would
    // jump to its end as soon as it is first laid out.
    if (keyboardShown) scroller.current?.scrollToEnd();
  };

  const submit = () => {
    // A fresh check replaces the old messages, and an empty result clears them. 'other' with a
    // note of blanks gives one message and sends nothing.
    const missing = reportErrors(category, note);
    setErrors(missing.map(key => t(key)));
    if (category && missing.length === 0) send(category, note);
  };
  return (
    <TallSheet
      {...sheet}
      title={reportParams.title}
      gap={GUTTER}
      disableSwipe={!isAtTop}
      button={categories ? { label: t('common:submit'), isLoading, onPress: submit } : undefined}
    >
      {categories ? (
        <ScrollView
          ref={scroller}
          keyboardShouldPersistTaps="handled"
          onLayout={showNote}
          onContentSizeChange={showNote}
          keyboardDismissMode="on-drag"
          scrollEventThrottle={100}
          onScroll={({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y <= 0)}
        >
          {errors.length > 0 ? (
            <View role="alert" style={styles.errors}>
              {errors.map(error => (
                <Text key={error} style={global.settingsFormErrorText}>
                  {error}
                </Text>
              ))}
            </View>
          ) : null}
          <ReportCategories categories={categories} selected={category} onSelect={setChosen} />
          {category === otherCategory ? (
            <Field
              autoFocus
              multiline
              maxLength={longestNote}
              value={note}
              onChangeText={setNote}
              placeholder={t('report:reportOtherPlaceholder')}
              style={[styles.note, hasLittleRoom && styles.low]}
            />
          ) : null}
        </ScrollView>
      ) : hasFailed ? (
        <ListFailure t={t} onRetry={load} />
      ) : (
        <ListSpinner />
      )}
    </TallSheet>
  );
}

const styles = StyleSheet.create({
  errors: { gap: 4, paddingHorizontal: GUTTER, paddingTop: 16 },
  note: {
    minHeight: 96,
    marginHorizontal: GUTTER,
    marginBottom: GUTTER,
  },
  low: { minHeight: 0, marginBottom: 0 }, // grows with the text
});
