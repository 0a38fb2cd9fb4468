import { StatusBar } from 'react-native';
import { getPhoneModule } from './phoneModule';
import { AppNativeModule } from './shell';

export type SystemBars = {
  /** Of what stands in the status bar. */
  statusBarStyle?: 'light-content' | 'dark-content';
  androidNavBarButtonsStyle?: 'light' | 'dark';
  /** What shows beneath Android's buttons. */
  androidNavBarUnderlayColor?: string;
};

export function setSystemBars({
  statusBarStyle = 'dark-content',
  androidNavBarButtonsStyle,
  androidNavBarUnderlayColor,
}: SystemBars): void {
  StatusBar.setBarStyle(statusBarStyle, true);
  // Once the window is there, React Native leaves them as they are.
  if (androidNavBarButtonsStyle) void getPhoneModule()?.setNavigationBarButtons?.(androidNavBarButtonsStyle);
  AppNativeModule.setNavigationBar(androidNavBarButtonsStyle, androidNavBarUnderlayColor);
}
