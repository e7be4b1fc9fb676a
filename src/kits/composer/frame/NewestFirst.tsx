import {
  type ComponentProps,
  createContext,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { getApi } from '@/api/getApi';
import { isOutOfSight } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useAppStore } from '@/store/hooks';
import { baseOf, noteCorrection } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { GoneNotice } from '@/ui/loaders/GoneNotice';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { chooseText, type Draft, isOvertaken, type Wording } from '../editor/chooseText';
import { mergeUploaded, type Uploaded } from './attachments';
import { Header } from './ComposerHeader';

/** What several people may change at the same time. */
interface Version extends Wording {
  attached: Uploaded;
  stored?: string; // the text as the site has it, where each change has to bring one
}

interface Props<T> {
  ask(api: ReturnType<typeof getApi>): PromiseLike<T>;
  /** What was left unsent here, and the newest wording as the form gets it. */
  draftOf(newest: T, state: RootState): Version & { draft: Draft };
  onGone?(refusal: unknown): void; // the site has it no more, or not for this member
  header: Pick<ComponentProps<typeof Header>, 'title' | 'cancelLabel' | 'postLabel' | 'navigation'>;
  children(newest: T): ReactNode;
}

const noPost = () => {};
const parts = ['text', 'title'] as const;

interface Sending {
  isChecking: boolean; // as good as sending
  /**
   * Sends a correction of what is `written`, unless others have changed the same since the form opened. What they have
   * attached meanwhile stays: `send` gets it beside the member's own, and the text to send along when it isn't corrected.
   */
  sendUnlessNewer(written: Partial<Version>, send: (attached?: Uploaded, stored?: string) => void): void;
}

const SendingContext = createContext<Sending>({
  isChecking: false,
  sendUnlessNewer: ({ attached, stored }, send) => send(attached, stored),
});

/** For forms that edit something, and serve for what is new as well. */
export const useSendUnlessNewer = () => use(SendingContext);

/**
 * Whoever edits something begins with what the site has now. The phone's own record may be days old, and what others, or
 * the member's other devices, have changed since would go back. What they change while the form is open closes it: it opens
 * again with the question which text is meant.
 */
export function NewestFirst<T extends object>({ ask, draftOf, onGone, header, children }: Props<T>) {
  const { global, colors } = useTheme();
  const store = useAppStore();
  const latest = useLatest({ ask, draftOf, onGone });
  const [newest, setNewest] = useState<T>();
  const [turn, setTurn] = useState(0); // of loading
  const [failure, setFailure] = useState<'gone' | 'other'>();
  const [isChecking, setChecking] = useState(false);
  const isHere = useRef(true);
  const load = useCallback(async () => {
    try {
      const answer = await latest.current.ask(getApi(store.getState().config));
      if (!isHere.current) return;
      const { draft, ...wording } = latest.current.draftOf(answer, store.getState());
      await chooseText(draft, wording, store.getState());
      setNewest(answer);
    } catch (error) {
      const isGone = isOutOfSight(error);
      setFailure(isGone ? 'gone' : 'other');
      if (isGone) latest.current.onGone?.(error);
    }
  }, [latest, store]);
  useEffect(() => {
    isHere.current = true;
    const frame = requestAnimationFrame(() => void load());
    return () => {
      isHere.current = false;
      cancelAnimationFrame(frame);
    };
  }, [load, turn]);

  const sending = useMemo(() => {
    const versionOf = (record: T): Version => latest.current.draftOf(record, store.getState());
    const ask = async () => versionOf(await latest.current.ask(getApi(store.getState().config)));
    const sendUnlessNewer = async (...[written, send]: Parameters<Sending['sendUnlessNewer']>) => {
      if (Object.values(written).every(part => part === undefined)) return send();
      setChecking(true);
      const now = await ask().catch(() => undefined); // what is wrong, the sending tells
      if (!isHere.current) return;
      setChecking(false);
      const before = newest && versionOf(newest);
      const isNewer = parts.some(name =>
        isOvertaken(written[name], baseOf(store.getState(), before?.[name], now?.[name]), now?.[name]),
      );
      if (!isNewer) {
        for (const name of parts) {
          const [begunOn, text] = [before?.[name], written[name]];
          if (begunOn !== undefined && text !== undefined) noteCorrection(store.getState(), begunOn, text);
        }
        const { attached } = written;
        return send(
          now && before && attached ? mergeUploaded(now.attached, before.attached, attached) : attached,
          (now ?? written).stored,
        );
      }
      setNewest(undefined); // the form leaves its draft
      setTurn(before => before + 1);
    };
    return {
      isChecking,
      sendUnlessNewer: (...given: Parameters<typeof sendUnlessNewer>) => void sendUnlessNewer(...given),
    };
  }, [isChecking, newest, latest, store]);

  if (newest) return <SendingContext value={sending}>{children(newest)}</SendingContext>;
  return (
    <View style={[global.container, { backgroundColor: colors.bodyFrontBg }]}>
      <Header {...header} isWaiting handleSubmit={noPost} />
      {failure === 'gone' ? (
        <GoneNotice />
      ) : failure ? (
        <ListFailure
          t={t}
          onRetry={() => {
            setFailure(undefined);
            void load();
          }}
        />
      ) : (
        <ActivityIndicator color={colors.textIconColor} style={styles.waiting} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { marginTop: 40 },
});
