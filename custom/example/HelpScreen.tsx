import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';

import { helpOpened, selectHelpVisits } from './helpVisits';

/** Where members find help, in place of the app's own facts about itself. */
export default function HelpScreen({ navigation }: { navigation: ScreenNavigation }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const visits = useAppSelector(selectHelpVisits);
  useEffect(() => {
    dispatch(helpOpened);
  }, [dispatch]);
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <Header
        global={global}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        headerTitle={
          <Text role="heading" style={global.title}>
            Help desk
          </Text>
        }
      />
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={global.regularText}>
          {visits > 1 ? 'Still stuck? Call us: 555 0100.' : 'Write to help@example.com.'}
        </Text>
        <AppButton
          global={global}
          label="Send a message"
          onPress={() => navigation.navigate('SendFeedbackScreen')}
        />
        <AppButton global={global} label="Done" isSecondary onPress={() => navigation.goBack()} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, content: { padding: 16, gap: 16 } });
