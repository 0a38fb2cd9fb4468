/*
 * Checks when a generic plug counts as one that the customer can leave, and that a bottom button
 * falls back to a text written for one platform only.
 */
import { renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { initLocalisation, setStaticTexts } from '@/core/l10n/localisation';
import { localisationConfiguration } from '@/core/l10n/localisationConfiguration';
import type { GenericPlug, PlugNavigation } from '../plugSchemas';
import { canLeavePlug } from './plugContents';
import { usePlugBottomActionsProps } from './usePlugBottomActionsProps';

beforeAll(() => initLocalisation(localisationConfiguration));

/**
 * Holds just what the tested code reads. The content has no elements, so the bottom button alone
 * decides the answer.
 */
const createOffer = (text: string, navigation?: PlugNavigation) => {
  const params = { content: { type: 'view', props: { children: [] } }, bottomActions: { primaryButton: { text, navigation } } };
  return { params } as unknown as GenericPlug;
};

// The last case names no screen, so it counts as a link, yet its trading type alone is enough for
// a possible refusal.
test.each<[string, PlugNavigation | undefined, boolean]>([
  ['nothing', undefined, true],
  ['a page outside', { screen: 'link', payload: { url: 'https://x.example' } }, true],
  ['a screen that may refuse', { screen: 'cardsNewCard' }, false],
  ['an account that they may not have', { tradingType: 'ISA' }, false],
])('an offer whose only button leads to %s', (_, navigation, canLeave) =>
  expect(canLeavePlug(createOffer('test.go', navigation))).toBe(canLeave),
);

// The general key `test.ios-only` has no text, so the lookup goes on to `test.ios-only.ios`.
test.each(['ios', 'android'] as const)('a button’s text that only %s has is found there', (platform) => {
  const system = jest.replaceProperty(Platform, 'OS', platform);
  setStaticTexts({ en: { [`test.${platform}-only.${platform}`]: 'Go on' } });
  const { result } = renderHook(() => usePlugBottomActionsProps(createOffer(`test.${platform}-only`), () => {}));
  expect(result.current?.primaryButton?.text).toBe('Go on');
  system.restore();
});
