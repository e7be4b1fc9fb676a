/*
 * Supplies the frame and the form rows shared by merging, splitting and moving. The page draws the
 * header with its submit button, the info and warning texts, and the subject and fields its caller
 * passes in. The rows hold no state of their own: they show the values they are given and report
 * changes back, so the choices live in the screens and in the destinations object.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { Header } from '@/kits/composer/frame/ComposerHeader';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { AppSwitch } from '@/ui/AppSwitch';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { FormScrollView } from '@/ui/FormScrollView';
import { Icon } from '@/ui/icons/Icon';

import type { Destinations } from './useRegrouping';

interface SwitchRowProps {
  label: string;
  value: boolean;
  onChange(value: boolean): void;
}

export function SwitchRow({ label, value, onChange }: SwitchRowProps) {
  const { global, colors } = useTheme();
  // A press anywhere on the row toggles the value, as does the switch itself. The row is no
  // accessibility element and stays out of the tab order, so that assistive technology meets one
  // labelled control and not two for the same value.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => onChange(!value)} style={styles.row}>
      <Text style={[global.text, styles.text]}>{label}</Text>
      <AppSwitch colors={colors} accessibilityLabel={label} value={value} onValueChange={onChange} />
    </Pressable>
  );
}

/**
 * The merge and split screens spread these fields into their actions, so a renamed field changes
 * those payloads.
 */
export interface Kept {
  subscribersValue: boolean;
  favoritesValue: boolean;
  tagsValue: boolean;
}

export const keepAll: Kept = { subscribersValue: true, favoritesValue: true, tagsValue: true };

/** What goes along with the replies. */
export function KeptSwitches({ kept, onChange }: { kept: Kept; onChange(kept: Kept): void }) {
  // The order of the keys is the order of the switches on screen. A field added to Kept gets no
  // switch until it has a label here.
  const labels = {
    subscribersValue: 'topic:mergeSubscribersLabel',
    favoritesValue: 'topic:mergeFavoritesLabel',
    tagsValue: 'topic:mergeTagsLabel',
  } as const;
  // Object.keys returns plain strings, hence the cast. Each change reports a full copy with one
  // field replaced: from keepAll, switching tags off gives true, true and false.
  return (Object.keys(labels) as (keyof Kept)[]).map(name => (
    <SwitchRow
      key={name}
      label={t(labels[name])}
      value={kept[name]}
      onChange={value => onChange({ ...kept, [name]: value })}
    />
  ));
}

interface DestinationRowProps {
  destinations: Destinations;
  label: string;
  emptyText: string;
  navigation: ScreenNavigation;
}

export function DestinationRow({ destinations, label, emptyText, navigation }: DestinationRowProps) {
  const { global, colors } = useTheme();
  const { list, chosen, choose, isLoading } = destinations;
  // A missing choice is shown as a spinner while loading and as emptyText otherwise. Past this
  // point chosen is defined.
  if (!chosen)
    return (
      <View style={styles.row}>
        {isLoading ? (
          <ActivityIndicator size="small" color={colors.textIconColor} />
        ) : (
          <Text style={global.itemMeta}>{emptyText}</Text>
        )}
      </View>
    );
  const title = titleTrim(chosen.post_title);
  // The hook's own choose is handed to SelectScreen, so a pick there changes the destinations and
  // this row shows the new title. Here forumId holds the ID of the currently chosen topic.
  const params = { title: t('topic:topics'), items: list, selectHandler: choose, forumId: chosen.ID };
  return (
    <AppTouchableOpacity
      role="button"
      accessibilityLabel={`${label}, ${title}`}
      onPress={() => navigation.dispatch(navigateAction({ name: 'SelectScreen', params }))}
      style={styles.row}
    >
      <View style={styles.text}>
        <Text style={global.itemMeta}>{label}</Text>
        <Text style={global.text}>{title}</Text>
      </View>
      <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
    </AppTouchableOpacity>
  );
}

/**
 * Here isReady means that the input can be sent, and isSending that a request is under way.
 */
interface Props {
  navigation: ScreenNavigation;
  action: string;
  isSending: boolean;
  isReady: boolean;
  send(): void;
  info: string;
  warning: string;
  subject: ReactNode; // what is merged, split or moved
  children: ReactNode;
}

/** What the screens have in common on which moderators regroup discussions. */
export function RegroupPage(props: Props) {
  const { navigation, action, isSending, isReady, send, info, warning } = props;
  const { global, colors } = useTheme();
  // The bottom inset is added to the scroll content's padding, so the warning at the end can be
  // scrolled clear of the screen's edge. A GUTTER of 16 and an inset of 34 give 50.
  const insets = useSafeAreaInsets();
  return (
    <View style={[global.container, { backgroundColor: colors.bodyBg }]}>
      <Header
        title=""
        cancelLabel={t('topic:cancel')}
        postLabel={action}
        handleSubmit={() => {
          // Repeats the conditions passed to the header, so a submit that arrives while sending,
          // or before there is a destination, has no effect even if the header calls the handler.
          if (isReady && !isSending) send();
        }}
        submitLoading={isSending}
        isPostTitleValid={isReady}
        navigation={navigation}
      />
      <FormScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.page, { paddingBottom: GUTTER + insets.bottom }]}
      >
        <View style={global.roundBox}>
          <Text style={global.text}>{info}</Text>
        </View>
        {props.subject}
        <View style={global.roundBox}>{props.children}</View>
        <View style={styles.warning}>
          <Icon fontIconName="exclamation-triangle" weight={400} size={20} tintColor={colors.textIconColor} />
          <Text style={[global.itemMeta, styles.text]}>{warning}</Text>
        </View>
      </FormScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { padding: GUTTER, gap: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  text: { flex: 1 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
