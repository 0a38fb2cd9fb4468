import { useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** For a text that appears by itself, with the role "alert" or "status": a browser reads that out, phones must be told to. */
export function useAnnouncement(text: string | undefined): void {
  useEffect(() => {
    if (text && Platform.OS !== 'web') AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}
