import { renderHook } from '@testing-library/react';
import { addTextsForLanguageCode, setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { useFeatureListItems } from './FeatureList';

test('what the service has taken out of a list doesn’t come back in English; a list that it lacks stands whole', () => {
  const start = 'feature-list.portfolio-transfer-in.items';
  addTextsForLanguageCode('de', { [`${start}.1.title`]: 'Eins', [`${start}.2.title`]: 'Zwei' });
  setCurrentLanguageCode('de');
  const read = (id: string) => renderHook(() => useFeatureListItems(id)).result.current;
  expect(read('portfolio-transfer-in')).toEqual([{ title: 'Eins' }, { title: 'Zwei' }]);
  expect(read('portfolio-transfer-out').map(({ title }) => title)).toEqual([
    'Open an account there',
    'Give them your account number',
    'Sign here',
  ]);
});
