/*
 * Lets the member pick one item from a list and hands its ID to a callback given in the route's
 * params. The choice is kept here as a draft: pressing a row only moves the tick, the done button
 * reports it and leaves, and cancel leaves without a report. Opened without items, the screen goes
 * back by itself.
 */
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { BarText } from '../header/BarText';
import { BarTitle } from '../header/BarTitle';
import { Header } from '../header/Header';
import { Icon } from '../icons/Icon';
import { SelectListItem } from './SelectListItem';

/** One post of several, for whoever opened the screen. */
export interface SelectParams {
  items: readonly { ID: Id; post_title: string }[];
  selectHandler?(id: Id): void;
  title?: string;
  /**
   * Compared with the IDs by ===, so a text '5' wouldn't tick an item with the number 5.
   */
  forumId?: Id; // chosen at the start; else the first
}

/**
 * Adds the screen's params to the shared route types; it has no effect at run time.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    SelectScreen: SelectParams;
  }
}

interface Props {
  navigation: { goBack(): void };
  /**
   * Partial, because the screen can be opened without params; items may then be missing in spite
   * of SelectParams.
   */
  route: { params?: Partial<SelectParams> };
}

function HeaderButton({ label, onPress }: { label: string; onPress(): void }) {
  const { global } = useTheme();
  return (
    <AppTouchableOpacity hitSlop={12} onPress={onPress}>
      <BarText style={global.headerTextButton}>{label}</BarText>
    </AppTouchableOpacity>
  );
}

export default function SelectScreen({ navigation, route }: Props) {
  const { items, selectHandler, title, forumId } = route.params ?? {};
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  // Read on the first render only; later params don't move the choice. A forumId that isn't among
  // the items ticks no row, yet done would report it. With an empty list and no forumId it stays
  // undefined.
  const [selected, setSelected] = useState(forumId ?? items?.[0]?.ID);
  // An empty list counts as items and stays open. As a boolean it also keeps the effect from
  // running again for each new array.
  const hasItems = items !== undefined;
  // Leaving is a side effect and has to wait until after the render, so the screen is drawn once
  // with an empty list.
  useEffect(() => {
    if (!hasItems) navigation.goBack();
  }, [hasItems, navigation]);

  // The handler runs before the screen closes. Without a choice, done does the same as cancel.
  const finish = () => {
    if (selected !== undefined) selectHandler?.(selected);
    navigation.goBack();
  };
  // The list needs extraData because FlatList compares its props: items stay the same when the
  // tick moves or the theme changes, and the rows would keep their old look.
  return (
    <View style={[global.container, { backgroundColor: colors.bodyBg }]}>
      <Header
        global={global}
        showHeaderRightAlways
        style={[global.header, global.headerBorder]}
        headerLeft={<HeaderButton label={t('select:cancel')} onPress={() => navigation.goBack()} />}
        headerTitle={<BarTitle style={global.headerTitle}>{title}</BarTitle>}
        headerRight={<HeaderButton label={t('select:done')} onPress={finish} />}
      />
      <FlatList
        role="radiogroup"
        data={items}
        extraData={[selected, colors]}
        keyExtractor={({ ID }) => String(ID)}
        contentContainerStyle={{ padding: GUTTER, paddingBottom: GUTTER + insets.bottom }}
        renderItem={({ item, index }) => (
          <SelectListItem
            title={titleTrim(item.post_title)}
            titleStyle={[global.text, { fontWeight: FontWeights.medium }]}
            isSelected={item.ID === selected}
            onPress={() => setSelected(item.ID)}
            touchableStyle={[
              styles.row,
              index > 0 ? global.borderTop : styles.first,
              index === (items?.length ?? 0) - 1 && styles.last,
            ]}
            rightIcon={
              item.ID === selected ? (
                <Icon
                  fontIconName="check"
                  weight={200}
                  size={22}
                  tintColor={colors.linkColor}
                  rtlStyleFix="handled"
                />
              ) : null
            }
          />
        )}
      />
    </View>
  );
}

/**
 * Only the outer corners are rounded, so the rows look like one card. A single item is both first
 * and last and gets all four.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: 11 },
  first: { borderTopStartRadius: 12, borderTopEndRadius: 12 },
  last: { borderBottomStartRadius: 12, borderBottomEndRadius: 12 },
});
