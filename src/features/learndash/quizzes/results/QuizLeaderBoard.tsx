/*
 * Shows the top of a quiz's leaderboard and lets the member add the result just achieved. useBoard
 * loads the records on mount and owns the sending; the component cuts them to the configured
 * limit, maps them to text rows and draws them in the same layout as the heading row. After a
 * successful send the button disappears and the board is loaded again, so that the new standing
 * can show. Failures of loading and sending end in the same alert.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getApi } from '@/api/getApi';
import { formatDate } from '@/common/dates';
import { messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import type { LeaderboardRecord, QuizResultRecord } from '@/records/learndash';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import type { QuizResultViewModel } from './score';

interface Props {
  quizId: Id;
  result: QuizResultRecord;
  leaderBoardOptions: QuizResultViewModel['toplistData'];
}

const showFailure = (error: unknown) => dialogs.alert(t('quiz:somethingWrong'), messageToShow(error, t));

/**
 * The position counts from 0 and the shown rank from 1, so the first record gets "1". A record
 * without a date gets an empty cell.
 */
export const boardItemToViewModel = (
  { name, date, point, result }: LeaderboardRecord,
  position: number,
  language: string | undefined,
) => ({
  index: String(position + 1),
  name,
  date: date ? formatDate(language, false)(date) : '',
  point: String(point),
  result: t('quiz:resultPercent', { percent: result }),
});

type Row = ReturnType<typeof boardItemToViewModel>;

function useBoard(quizId: Id, { awarded_points: points = 0, result }: QuizResultRecord) {
  const store = useAppStore();
  const [board, setBoard] = useState<readonly LeaderboardRecord[]>([]);
  const [canSend, setCanSend] = useState(true);
  // A ref rather than state, because it changes at once: a second tap that comes before the next
  // render already sees it and is dropped.
  const isSending = useRef(false);
  // Reads the config when called, not when rendered, so a reload uses the current one. A rejected
  // request is turned into an alert here and leaves the previous board in place, so callers
  // needn't catch it.
  const load = useCallback(
    () => getApi(store.getState().config).getLeaderBoard(quizId).promise.then(setBoard, showFailure),
    [store, quizId],
  );
  // `void` drops the promise, since an effect may return nothing but a cleanup function.
  useEffect(() => void load(), [load]);
  const send = async () => {
    if (isSending.current) return;
    isSending.current = true;
    try {
      // If this rejects, the steps after it are skipped: the button stays and the member can try
      // again.
      await getApi(store.getState().config).getSendResult(quizId, points, result).promise;
      dialogs.alert(t('quiz:resultIsAdded'));
      setCanSend(false);
      // Runs after the button is gone. As load handles its own failed request, a failed reload
      // doesn't bring the button back for a result that was already accepted.
      await load();
    } catch (error) {
      showFailure(error);
    } finally {
      // Released on success and on failure alike; otherwise one failed send would block later
      // tries.
      isSending.current = false;
    }
  };
  return { board, canSend, send };
}

/** The best results of a quiz, to which members can add theirs. */
export function QuizLeaderBoard({ quizId, result, leaderBoardOptions }: Props) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const { board, canSend, send } = useBoard(quizId, result);
  // Nothing is sorted here: ranks follow the order in which the records arrive. With a limit of 3
  // and ten records, the first three are shown as 1, 2 and 3.
  const rows = board
    .slice(0, leaderBoardOptions.toplistDataShowLimit)
    .map((item, position) => boardItemToViewModel(item, position, language));
  const light = { color: colors.descLightTextColor };
  const line = <View style={[styles.line, { backgroundColor: colors.borderColor }]} />;
  // Used for headings and records alike, so both share the column widths. `light` comes last in
  // the style list to override the text colour of `look` in the last two columns.
  const renderRow = ({ index, name, date, point, result: percent }: Row, look: object, key: string) => (
    <View key={key} accessible style={styles.row}>
      <Text style={[look, styles.position]}>{index}</Text>
      <Text style={[look, styles.name]}>{name}</Text>
      <Text style={[look, styles.date]}>{date}</Text>
      <Text style={[look, styles.point, light]}>{point}</Text>
      <Text style={[look, styles.result, light]}>{percent}</Text>
    </View>
  );
  // Has the same keys as a Row, which is what lets renderRow accept it.
  const heads = {
    index: t('quiz:pos'),
    name: t('quiz:name'),
    date: t('quiz:date'),
    point: t('quiz:point'),
    result: t('quiz:result'),
  };
  return (
    <View style={styles.board}>
      <View style={styles.top}>
        <Text role="heading" style={[global.courseRoundBoxTitle, styles.title]}>
          {t('quiz:leaderBoardTitle')}
        </Text>
        {canSend ? (
          <AppTouchableOpacity onPress={() => void send()} style={styles.send}>
            <Icon fontIconName="bookmark" weight={400} size={18} tintColor={colors.primaryColor} />
            <Text style={global.quizDetailsButton}>{t('quiz:sendResult')}</Text>
          </AppTouchableOpacity>
        ) : null}
      </View>
      {renderRow(heads, global.tableHeaderCell, 'heads')}
      {line}
      {rows.map(row => renderRow(row, global.tableCell, row.index))}
      {line}
    </View>
  );
}

const styles = StyleSheet.create({
  board: { marginTop: 40, alignSelf: 'stretch' },
  top: { flexDirection: 'row', alignItems: 'center', marginBottom: 8 },
  title: { flex: 1 },
  send: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8, gap: 4 },
  position: { flex: 1.2 },
  name: { flex: 5 },
  date: { flex: 3 },
  point: { flex: 1.5, textAlign: 'center' },
  result: { flex: 2, textAlign: 'right' },
  line: { height: StyleSheet.hairlineWidth },
});
