import '@reduxjs/toolkit';
import '@tanstack/react-query';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import 'react-native-svg';
import 'redux-saga';
import 'socket.io-client';
import 'zod';
import 'zustand';

/** What the app's libraries cost by themselves. */
registerRootComponent(() => (
  <GestureHandlerRootView>
    <SafeAreaProvider>
      <Animated.View testID="ready">
        <Text>Log in</Text>
      </Animated.View>
    </SafeAreaProvider>
  </GestureHandlerRootView>
));
