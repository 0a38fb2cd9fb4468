import { BlurTargetView, BlurView } from 'expo-blur';
import { type ReactNode, createRef } from 'react';
import { StyleSheet, type ViewInstance } from 'react-native';

const target = createRef<ViewInstance>();

/** What `ScreenBlur` makes unreadable: Android blurs nothing else. */
export const BlurableContent = ({ children }: { children: ReactNode }) => (
  <BlurTargetView ref={target as never} style={StyleSheet.absoluteFill}>
    {children}
  </BlurTargetView>
);

/** Stands beside the content, not in it. */
export const ScreenBlur = ({ tint }: { tint: 'dark' | 'light' }) => (
  <BlurView blurTarget={target as never} blurMethod="dimezisBlurView" intensity={20} tint={tint} style={StyleSheet.absoluteFill} />
);
