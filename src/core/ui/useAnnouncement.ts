import { useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** For a text that appears by itself, with the role "alert" or "status": a browser reads that out, phones must be told to. */
export function useAnnouncement(text: string | undefined): void {
  useEffect(() => {
    if (text && Platform.OS !== 'web') AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}

/** For a text that is there from the start, and changes while something else is pressed. */
export function useChangeAnnouncement(text: string, isTold = true): void {
  const toldText = useRef(text);
  useEffect(() => {
    if (text === toldText.current) return;
    toldText.current = text;
    if (isTold && text.trim() && Platform.OS !== 'web') AccessibilityInfo.announceForAccessibility(text);
  }, [text, isTold]);
}

/** iPhones know no live regions. */
export function LiveTextOfIphone({ text }: { text: string }): null {
  useChangeAnnouncement(text);
  return null;
}
