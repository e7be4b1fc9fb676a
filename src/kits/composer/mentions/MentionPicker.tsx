/*
 * Shows a list of members while a word beginning with "@" is being typed, and puts the chosen name
 * in its place. The word comes from comparing plain texts or from the editor's own reports; it
 * becomes a search term, the term a request, and the members found set the height to which the
 * list grows. Choosing remembers the completed word, so that it doesn't open the list again. The
 * parent is told when the list opens or closes and how much it covers.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { getApi } from '@/api/getApi';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { GUTTER, HEADERHEIGHT } from '@/config/theme/dimensions';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { useWindowHeight } from '@/config/theme/windowSize';
import {
  Animated,
  type AnimatedStyle,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { MentionRecord } from '@/records/activity';
import type { GroupRecord } from '@/records/groups';
import { useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import { useRichText } from '../editor/richText';
import { asEditor } from '../frame/textHandle';
import type { TextHandle } from '../types';
import { addMention } from './addMention';
import { searchWordOf, typedWord } from './typedWord';

interface Props {
  textInputRef: RefObject<TextHandle | null>;
  groupInfo?: GroupRecord | null;
  fullPage?: boolean;
  plainText?: boolean;
  onActive(): void;
  onInActive(): void;
  onHeight?(height: number): void; // of what it covers, 0 while it is closed
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
}

const rowHeight = 52; // points

interface Typed {
  word: string;
  start: number; // in a plain text
}

/** Follows the word at the caret, whichever kind of field it is typed into. */
function useTypedWord({ textInputRef, plainText }: Props, text: string): Typed {
  const [typed, setTyped] = useState<Typed>({ word: '', start: 0 });
  const [before, setBefore] = useState(text);
  if (plainText && before !== text) {
    setBefore(text);
    setTyped(typedWord(before, text));
  }
  useEffect(() => {
    const editor = asEditor(textInputRef.current);
    if (plainText || !editor) return undefined;
    // The editor replaces the word by itself, so its place in the text isn't needed and stays 0.
    const follow = ({ word }: { word: string }) => setTyped({ word, start: 0 });
    editor.on('html-change', follow);
    return () => editor.off('html-change', follow);
    // An editor is there some time after its screen; its first report says so.
  }, [textInputRef, plainText, text]);
  return typed;
}

interface Found {
  members: readonly MentionRecord[];
  isLoading: boolean;
  isFailed?: boolean;
}

const nobody: Found = { members: [], isLoading: false };

/**
 * An undefined term means no search at all, while an empty one, from "@" alone, does ask for
 * members.
 */
function useMembers(term: string | undefined, group: Props['groupInfo']): Found {
  const { getState } = useAppStore();
  const [found, setFound] = useState<Found & { term?: string }>(nobody);
  // Only a group that isn't public narrows the search to its own id.
  const groupId = group && group.status !== 'public' ? group.id : undefined;
  useEffect(() => {
    if (term === undefined) return undefined;
    // Cleared when the term or group changes or the picker goes away, so that an answer arriving
    // afterwards is ignored even where the request can't be cancelled.
    let isWanted = true;
    const request = getApi(getState().config).fetchMentions({ term, group_id: groupId });
    request.promise.then(
      members => isWanted && setFound({ members, isLoading: false, term }),
      () => isWanted && setFound({ ...nobody, isFailed: true, term }),
    );
    return () => {
      isWanted = false;
      request.cancel?.();
    };
  }, [term, groupId, getState]);
  if (term === undefined) return nobody;
  // A result counts only for the term it was fetched for. Until the new one arrives, the former
  // members stay in the list under the loading note instead of leaving it blank.
  return found.term === term ? found : { members: found.members, isLoading: true };
}

const textRoom = HEADERHEIGHT + 88; // points: the header, what is above the text, and the line with the word

function useHighest(): number {
  const { keyboardShown, keyboardHeight } = useKeyboard();
  const { top } = useWindowInsets();
  const height = useWindowHeight();
  // What remains between the top inset and the keyboard once the line being typed has its place.
  const room = height - top - (keyboardShown ? keyboardHeight : 0) - textRoom;
  // At most 2/7 of the window, yet never less than one row unless the window itself is too low. In
  // a window of 800, a room of 100 gives 100, a room of 20 gives 52, and a room of 500 gives about
  // 228.
  return Math.min(height / 3.5, Math.max(rowHeight, room));
}

/** Offers members for the "@word" that is being typed. */
export function MentionPicker(props: Props) {
  const { textInputRef, fullPage = false, plainText, style } = props;
  const { global, colors } = useTheme();
  const { getState } = useAppStore();
  const { text, setText } = useRichText();
  const { word, start } = useTypedWord(props, text);
  const [chosen, setChosen] = useState<string>(); // stays closed for the word just completed
  // A failed search closes the list just as a word without "@" does, but the next term tries
  // again.
  const search = word === chosen ? undefined : searchWordOf(word);
  const { members, isLoading, isFailed } = useMembers(search?.slice(1), props.groupInfo);
  const isShown = search !== undefined && !isFailed;

  // An effect event reads the newest callbacks, so a parent that passes new functions on each
  // render isn't told again. The first render reports too.
  const tell = useEffectEvent(() => (isShown ? props.onActive() : props.onInActive()));
  useEffect(() => tell(), [isShown]);

  const highest = useHighest();
  const height = useSharedValue(0);
  // One row is kept for the note that nobody was found, and loading adds one. Three members need 3
  // * 52 + 6 = 162 points, or 214 while loading; a single row gives 58, just the height of the
  // note.
  const rows = Math.max(1, members.length + (isLoading ? 1 : 0));
  const wanted = isShown ? Math.min(rows * rowHeight + 6, highest) : 0;
  // Begins at 0 like the shared value, so a picker that mounts closed starts no animation.
  const last = useRef(0);
  useEffect(() => {
    if (last.current === wanted) return;
    last.current = wanted;
    height.set(withTiming(wanted, { duration: 200, easing: Easing.inOut(Easing.cubic) }));
  }, [height, wanted]);
  // Reports the height it is heading for, not the steps of the animation, so the parent can make
  // room at once.
  const tellHeight = useEffectEvent(() => props.onHeight?.(fullPage ? 0 : wanted));
  useEffect(() => tellHeight(), [fullPage, wanted]);
  const growing = useAnimatedStyle(() => (fullPage ? {} : { height: height.get() }));

  const choose = ({ display_id: name }: MentionRecord) => {
    const editor = asEditor(textInputRef.current);
    setChosen(`@${name}`);
    if (editor && !plainText) addMention(editor, word, name, getState().user.userObject);
    else {
      // Only the typed word is cut out. A blank follows the name just at the end of the text,
      // since elsewhere the text behind it goes on as it was.
      const end = start + word.length;
      setText(`${text.slice(0, start)}@${name}${end === text.length ? ' ' : ''}${text.slice(end)}`);
    }
  };

  // Has to stand below all hooks, whose order must not change. Outside the full page the picker
  // stays mounted, so that closing can animate down to 0.
  if (fullPage && !isShown) return null;
  const background = fullPage ? colors.bodyFrontBg : colors.bodyBg;
  return (
    <Animated.View
      style={[
        styles.picker,
        fullPage && styles.whole,
        { backgroundColor: background, borderColor: colors.borderColor },
        growing,
        style,
      ]}
    >
      {isLoading ? (
        <View style={styles.note}>
          <ActivityIndicator color={colors.textColor} />
          <Text style={global.text}>
            {t('common:searching_for', {
              search:
                search && search.length > 1
                  ? t('common:quoted', { text: search.slice(1) })
                  : withinSentence(t('search:people')),
            })}
          </Text>
        </View>
      ) : isShown && members.length === 0 ? (
        <View style={styles.note}>
          <Text style={global.text}>{t('empty:membersTitle')}</Text>
        </View>
      ) : null}
      <GradientScrollView
        color={background}
        scrollViewProps={{ keyboardShouldPersistTaps: 'always' }}
        containerStyle={styles.list}
      >
        {members.map(member => (
          <AppTouchableOpacity
            key={member.display_id}
            activeOpacity={0.9}
            onPress={() => choose(member)}
            style={styles.row}
          >
            <AppAvatar size={34} source={{ uri: member.image ?? '' }} />
            <Text numberOfLines={1} style={[global.text, styles.name]}>
              @{member.display_id}
            </Text>
            <Text numberOfLines={1} style={[global.textMeta, styles.name]}>
              {member.name}
            </Text>
          </AppTouchableOpacity>
        ))}
      </GradientScrollView>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  picker: { width: '100%', overflow: 'hidden', borderTopWidth: StyleSheet.hairlineWidth },
  whole: { top: 0, bottom: 0 },
  list: { flex: 1 },
  note: { flexDirection: 'row', alignItems: 'center', height: 58, gap: 12, paddingHorizontal: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', height: rowHeight, gap: 14, paddingHorizontal: GUTTER },
  name: { maxWidth: '40%' },
});
