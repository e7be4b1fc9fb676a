/*
 * Draws one row with a tick box, either as a poll answer with its result or as a plain setting.
 * With enabledPrecentage the row gets a bar behind the title and a second button that shows the
 * share and calls openModal. Ticks, shares and callbacks all come from the props; the only state
 * is the animated width of the bar. Who added the answer is worked out from three ids, and that
 * decides the line above the title and whether a delete button is drawn.
 */
import { useEffect } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { percentText } from '@/config/languages/wording';
import type { ProfileOpener } from '@/navigation/profileAction';
import { Animated, useAnimatedStyle, useSharedValue, withSpring } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  title: string;
  onPress?(): void;
  isSelected?: boolean;
  multiSelect?: boolean; // a square box; else a round one
  enabledPrecentage?: boolean;
  precentage?: number;
  openModal?(): void; // who voted
  createdPollUserId?: number;
  currentUserId?: number;
  optionUserData?: { id?: number; name?: string; link?: string };
  /**
   * Drawn only when the current member added this answer to someone else's poll, so a caller may
   * pass it for every option.
   */
  deleteOption?(): void;
  toUserBasedOnSettings?: ProfileOpener;
  style?: StyleProp<ViewStyle>;
}

/**
 * Taken off the bar's width on rows that may carry a delete button: a share of 60 is drawn as
 * 52.5.
 */
const roomForDelete = 7.5; // per cent

/**
 * Expects a share in per cent of the row's width. Above 99 the bar also gets rounded corners,
 * which is why a full result, capped at 99.7 by the caller, still counts as whole.
 */
function Bar({ share }: { share: number }) {
  const { primaryColor } = useTheme().colors;
  const width = useSharedValue(0);
  useEffect(() => {
    // The spring starts at zero on the first draw and at the current width whenever the share
    // changes later.
    width.set(withSpring(share));
  }, [width, share]);
  // Widths below zero are cut off: a guest's answer without votes arrives as 0 - 7.5 = -7.5, and a
  // spring can swing past its target.
  const growing = useAnimatedStyle(() => ({ width: `${Math.max(0, width.get())}%` }));
  return (
    <Animated.View
      style={[
        styles.bar,
        { backgroundColor: shadeColor(primaryColor, 0.12) },
        share > 99 && styles.wholeBar,
        growing,
      ]}
    />
  );
}

/** One answer of a poll, and wherever else a row with a box is ticked. */
export function PollCheckBoxItem(props: Props) {
  // multiSelect defaults to true, so a caller that leaves it out gets a square box with the
  // checkbox role.
  const { title, onPress, isSelected = false, multiSelect = true, enabledPrecentage, precentage = 0 } = props;
  const { createdPollUserId: author, currentUserId: member, optionUserData: adder, openModal } = props;
  const { global, colors } = useTheme();
  // Number() on both sides lets an id held as text match the same id held as a number. A missing
  // adder becomes NaN, which equals nothing, so the row then counts as nobody's own.
  const isOwn = member !== undefined && Number(adder?.id) === Number(member);
  const isOwnPoll = member !== undefined && Number(author) === Number(member);
  const isAuthors = author !== undefined && Number(adder?.id) === Number(author);
  const isGuests = isOwn && !isOwnPoll; // added by this member to another one's poll
  // The name is shown only for a third person. With member 5 and author 9, an answer by 7 shows
  // the name, one by 5 shows the line for the member's own answers, and one by 9 shows neither.
  const adderName = !isOwn && !isAuthors ? adder?.name : undefined;
  const small = [global.smallText, { color: colors.descLightTextColor }];

  // The bar comes first so that the later children are painted over it. The share and the delete
  // button are siblings of the answer's touchable, not children, so pressing them doesn't also
  // vote.
  return (
    <View style={[styles.option, { borderColor: colors.borderColor }, props.style]}>
      {enabledPrecentage ? (
        <Bar share={isGuests ? precentage - roomForDelete : Math.min(99.7, precentage)} />
      ) : null}
      <AppTouchableOpacity
        role={multiSelect ? 'checkbox' : 'radio'}
        aria-checked={isSelected}
        aria-label={enabledPrecentage ? `${title}, ${percentText(precentage)}` : title}
        onPress={onPress}
        style={styles.answer}
      >
        <View
          style={[
            styles.box,
            { borderColor: colors.textIconColor, backgroundColor: colors.bodyFrontBg },
            !multiSelect && styles.round,
            isSelected && { borderColor: colors.primaryColor, backgroundColor: colors.primaryColor },
          ]}
        >
          {isSelected ? <Icon fontIconName="check" tintColor={colors.bodyFrontBg} size={16} /> : null}
        </View>
        <View style={styles.texts}>
          {isGuests ? <Text style={small}>{t('polls:addByYour')}</Text> : null}
          {adderName ? (
            <Text
              style={small}
              onPress={() => props.toUserBasedOnSettings?.(undefined, { ...adder, id: adder?.id ?? 0 })}
            >
              {`${t('polls:addBy')} `}
              <Text style={{ color: colors.primaryColor }}>{adderName}</Text>
            </Text>
          ) : null}
          <Text style={[global.text, styles.title]}>{title}</Text>
        </View>
      </AppTouchableOpacity>
      {enabledPrecentage ? (
        <AppTouchableOpacity
          aria-label={t('polls:voters', { title })}
          hitSlop={8}
          onPress={openModal}
          style={styles.share}
        >
          <Text style={[global.text, { color: colors.descLightTextColor }]}>{percentText(precentage)}</Text>
          {precentage > 0 ? (
            <Icon fontIconName="angle-right" tintColor={colors.descLightTextColor} size={18} />
          ) : null}
        </AppTouchableOpacity>
      ) : null}
      {isGuests && props.deleteOption ? (
        <AppTouchableOpacity
          aria-label={`${t('common:delete')}: ${title}`}
          onPress={props.deleteOption}
          style={styles.delete}
        >
          <Icon fontIconName="times" tintColor={colors.descLightTextColor} size={22} />
        </AppTouchableOpacity>
      ) : null}
    </View>
  );
}

/**
 * The bar is positioned absolutely and takes no room in the row; overflow on the option clips it
 * to the rounded border.
 */
const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 8,
    overflow: 'hidden',
  },
  bar: {
    position: 'absolute',
    start: 0,
    top: '10%',
    height: '80%',
  },
  wholeBar: { borderRadius: 5 },
  answer: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 48, padding: 10, gap: 10 },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 5,
  },
  round: { borderRadius: 50 },
  texts: { flex: 1 },
  title: { flexShrink: 1, writingDirection: 'auto' },
  share: { flexDirection: 'row', alignItems: 'center', minHeight: 44, minWidth: 44, paddingEnd: 8 },
  delete: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
