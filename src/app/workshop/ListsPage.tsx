/*
 * Mounts a stack navigator with two screens, List and Row, in a box 120 lower than the window, and
 * puts a small section below it. The navigator starts on List because that screen is declared
 * first.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { StyleSheet, View } from 'react-native';

import { useWindowHeight } from '@/config/theme/windowSize';

import { SampleList } from './lists/SampleList';
import { SampleRowScreen } from './lists/SampleRowScreen';
import { SmallSection } from './lists/SmallSection';

const Stack = createStackNavigator();

export default function ListsPage() {
  return (
    <>
      <View style={[styles.phone, { height: useWindowHeight() - 120 }]}>
        <NavigationContainer documentTitle={{ enabled: false }}>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="List" component={SampleList} />
            <Stack.Screen name="Row" component={SampleRowScreen} />
          </Stack.Navigator>
        </NavigationContainer>
      </View>
      <SmallSection />
    </>
  );
}

/**
 * The negative margin cancels the padding of 16 that Workshop puts around a page.
 */
const styles = StyleSheet.create({ phone: { margin: -16 } });
