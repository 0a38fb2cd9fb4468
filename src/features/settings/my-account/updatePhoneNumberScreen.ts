/*
 * Registers the phone number screen as a short modal whose content is imported lazily, so its
 * module loads apart from this registration.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export const updatePhoneNumberScreen = registerScreen({
  id: 'phoneNumber',
  header: { getLabel: (translate) => translate('Phone.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('@/features/customer-details/UpdatePhoneNumberScreenContent').then((module) => module.UpdatePhoneNumberScreenContent),
  ),
});
