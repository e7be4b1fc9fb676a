/*
 * Shows the author, the date and a shortened description, with one sheet for reading the whole
 * text and another for editing it. Typing goes into a draft that remembers which description it
 * was begun on. OK hands both to useUnlessNewer, together with a way to ask for the description as
 * it is now; its callbacks either send the text and close the editor, or go on with a renewed
 * draft. The new text leaves through updateDescription, and the description shown stays the one
 * from the props.
 */
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useUnlessNewer } from '@/kits/composer/editor/useUnlessNewer';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { ItemPermissions } from '@/records/media';
import type { MemberRecord } from '@/records/members';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';
import { Field } from '@/ui/inputs/Field';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useLines } from '@/ui/sharedHooks/useLines';
import { useLittleRoom } from '@/ui/sharedHooks/useLittleRoom';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';
import { SheetAnswers } from '@/ui/sheets/SheetAnswers';

import { shortDescription } from './shortDescription';

interface Props {
  description?: string;
  /**
   * Without a user neither the name nor the date is drawn.
   */
  user?: Partial<MemberRecord>;
  date: string;
  userPermissions?: ItemPermissions;
  /**
   * Changes the colours of the lines on the picture; both sheets keep the theme's colours.
   */
  lightMode?: boolean; // over a dark picture
  showMuted?: boolean;
  toUserBasedOnSettings?: ProfileOpener;
  handleClose(): void; // of what shows it, before a profile opens
  askForNewest(): PromiseLike<string | undefined>; // the description as the site has it now
  updateDescription(text: string): void;
}

interface Draft {
  text: string;
  /**
   * The description at the first change, kept through later ones. If "A" becomes "AB" in the
   * editor while the prop turns to "C", this is still "A", which is how a change made elsewhere
   * can be told from the member's own.
   */
  begunOn: string;
}

/**
 * Stands in for the theme's paler colours in light mode: the date, the prompt to add a description
 * and the pencil.
 */
const faint = 'rgba(255,255,255,0.5)';

/** Who shared a photo, video or document, and what it shows; its owner can change that. */
export function PhotoDescription(props: Props) {
  const { description = '', user, date, userPermissions, lightMode = false, showMuted } = props;
  const { global, colors } = useTheme();
  const { keyboardShown } = useKeyboard();
  // The reading sheet takes nine tenths of the window: 720 of 800.
  const fullHeight = useWindowHeight() * 0.9;
  const hasLittleRoom = useLittleRoom();
  const nameLines = useLines(1);
  const whole = useRef<SheetHandle>(null);
  const editor = useRef<SheetHandle>(null);

  const { id, link } = user ?? {};
  const { toUserBasedOnSettings: openProfile } = props;
  const textColor = lightMode ? 'white' : colors.textColor;
  // Missing permissions count as a no, which hides both the prompt and the pencil.
  const mayEdit = Boolean(userPermissions?.edit_description);
  // A text that fits comes back unchanged, so comparing the two further down decides whether
  // "more" is drawn. One line of 100 letters is over the limit of 80, comes back cut with dots,
  // and gets the link.
  const short = shortDescription(description);
  const edit = () => editor.current?.open();
  const [draft, setDraft] = useState<Draft>(); // outlives a sheet that was swiped away, and the site's refusal
  const { isChecking, sendUnlessNewer } = useUnlessNewer();
  // Cancel is what throws the draft away. The cross in the editor's header merely closes the
  // sheet, so opening it again shows the text as it was left.
  const cancel = () => {
    setDraft(undefined);
    editor.current?.close();
  };
  // Runs on OK. Nothing is sent directly from here: the update waits in send until useUnlessNewer
  // calls it.
  const keep = () => {
    // Without a draft both fall back to the description, so OK on an untouched field counts as no
    // change. The defaults replace undefined but not an empty text, so a member can clear a
    // description.
    const { text = description, begunOn = description } = draft ?? {};
    sendUnlessNewer({
      ask: props.askForNewest,
      // An answer of undefined is read as the text the draft was begun on, so it doesn't look like
      // a newer description.
      textsOf: (newest = begunOn) => ({ text: newest }),
      begunOn: { text: begunOn },
      mine: text === description ? {} : { text },
      isPlain: true,
      // An unchanged text closes the editor without an update. The draft isn't cleared here, since
      // the site can still refuse what was sent.
      send() {
        if (text !== description) props.updateDescription(text);
        editor.current?.close();
      },
      // The draft now counts as begun on the newest description, so the next OK compares with that
      // and doesn't meet the same difference again. Without a chosen text the member's own stays,
      // and without a newest one the old starting point does.
      goOnWith: ({ text: chosen = text }, newest) => setDraft({ text: chosen, begunOn: newest ?? begunOn }),
    });
  };

  // Takes its colours as arguments because it is drawn twice: over the picture, where light mode
  // counts, and in the header of the reading sheet, where the theme's colours are used.
  const author = (color: string, secondary: string): ReactNode =>
    user ? (
      <View style={styles.author}>
        <AppTouchableOpacity
          hitSlop={12}
          disabled={!link || !id || !openProfile}
          onPress={() => {
            // The button is already disabled without an id; this check also narrows the type for
            // the call below.
            if (!id) return;
            // The sheet and then the view around it are closed before the profile opens, so that
            // neither is left lying over the new screen. The same button serves the header of the
            // sheet and the line on the picture, so the sheet may not be open at this point.
            whole.current?.close();
            props.handleClose();
            openProfile?.(undefined, { id });
          }}
          style={styles.name}
        >
          <Text numberOfLines={nameLines} style={[global.text, { color, fontWeight: FontWeights.semiBold }]}>
            {titleTrim(user.profile_name || user.name)}
          </Text>
        </AppTouchableOpacity>
        <Text numberOfLines={1} style={[global.textSmall, styles.date, { color: secondary }]}>
          {date}
        </Text>
      </View>
    ) : null;

  // The keyboard hides the author and description lines but not the sheets, which stand outside
  // that condition. If they were inside, focusing the editor's field would unmount the editor
  // itself.
  return (
    <>
      {keyboardShown ? null : (
        <View>
          <View style={styles.line}>
            {author(textColor, lightMode ? faint : colors.descLightTextColor)}
            {showMuted ? (
              <View role="img" aria-label={t('activities:muted')} style={styles.muted}>
                <Icon fontIconName="bell-slash" weight={300} size={20} tintColor="white" />
              </View>
            ) : null}
          </View>
          <View style={styles.line}>
            {description ? (
              <Text style={[global.text, styles.text, { color: textColor }]}>
                {short}
                {short === description ? null : (
                  <Text
                    role="button"
                    style={{ color: colors.linkColor }}
                    onPress={() => whole.current?.open()}
                  >
                    {t('common:moreLower')}
                  </Text>
                )}
              </Text>
            ) : mayEdit ? (
              <AuthWrapper actionOnGuestLogin="hide">
                <AppTouchableOpacity onPress={edit} hitSlop={12} style={styles.text}>
                  <Text style={[global.text, { color: lightMode ? faint : colors.descLightTextColor }]}>
                    {t('documents:addDescription')}
                  </Text>
                </AppTouchableOpacity>
              </AuthWrapper>
            ) : null}
            {mayEdit ? (
              <AuthWrapper actionOnGuestLogin="hide">
                <IconButton
                  icon={{ fontIconName: 'pencil', weight: 400 }}
                  size={18}
                  tintColor={lightMode ? faint : colors.textIconColor}
                  accessibilityLabel={t('documents:editDescription')}
                  pressHandler={edit}
                  hitSlop={8}
                />
              </AuthWrapper>
            ) : null}
          </View>
        </View>
      )}
      <PortalScrollableModal
        ref={whole}
        modalHeight={fullHeight}
        HeaderComponent={
          <BottomSheetHeader
            global={global}
            colors={colors}
            onClose={() => whole.current?.close()}
            renderContent={() => author(colors.textColor, colors.descLightTextColor)}
          />
        }
      >
        <Text selectable style={[global.text, styles.whole]}>
          {description}
        </Text>
      </PortalScrollableModal>
      <PortalScrollableModal
        ref={editor}
        HeaderComponent={
          <BottomSheetHeader
            global={global}
            colors={colors}
            title={t('documents:editDescription')}
            onClose={() => editor.current?.close()}
          />
        }
        bottomEdgeAdjusted
        FooterComponent={
          <SheetAnswers
            left={{ label: t('common:cancel'), onPress: cancel }}
            right={{ label: t('common:ok'), loading: isChecking, onPress: keep }}
          />
        }
      >
        <View style={styles.whole}>
          <Field
            multiline
            autoFocus
            autoCorrect={false}
            autoCapitalize="none"
            value={draft?.text ?? description}
            onChangeText={text => setDraft({ text, begunOn: draft?.begunOn ?? description })}
            placeholder={t('documents:description')}
            style={hasLittleRoom && styles.low}
          />
        </View>
      </PortalScrollableModal>
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  author: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  name: { flexShrink: 1 },
  date: { flexShrink: 0 },
  muted: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1, marginTop: 2 },
  whole: { padding: GUTTER },
  low: { minHeight: 0 }, // grows with the text
});
