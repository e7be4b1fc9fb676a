/*
 * Puts a heading over the membership list when there is something to choose between. The list
 * reports its count upwards through a state setter, so the heading appears only after that report,
 * and a single membership gets none.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { removeReadyPurchase } from '../data/purchaseActions';
import { SelectProducts } from './SelectProducts';

/** The memberships among the fields of a new account. Whoever leaves the form leaves the choice, too. */
export function ProductChoice({ scrollTo }: { scrollTo(place: number): void }) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const [count, setCount] = useState(0);
  // The effect body does nothing but return its cleanup, which drops the waiting purchase on
  // unmount; void keeps the dispatch result from being returned.
  useEffect(() => () => void dispatch(removeReadyPurchase()), [dispatch]);
  return (
    <View>
      {count > 1 ? (
        <Text
          role="heading"
          style={[global.iapSelectProductTitle, styles.title, { color: colors.regTextColor }]}
        >
          {t('signup:selectProduct')}
        </Text>
      ) : null}
      <SelectProducts setProductsCount={setCount} scrollTo={scrollTo} />
    </View>
  );
}

const styles = StyleSheet.create({ title: { marginVertical: 12 } });
