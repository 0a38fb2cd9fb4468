import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { usPersonDescriptionFlyout } from '../usPersonFlyouts';

function openDescription(): true {
  void usPersonDescriptionFlyout.open();
  return true;
}

type Props = { isUSPerson: boolean; onUSPersonChange: (isUSPerson: boolean) => void };

export const UsPersonListItem = ({ isUSPerson, onUSPersonChange }: Props) => (
  <ListItem.Master
    testID="us-person-toggle"
    title={useTranslate()('TaxCountry.USPerson')}
    onTitleLinkPress={openDescription}
    switch
    selected={isUSPerson}
    onPress={() => onUSPersonChange(!isUSPerson)}
  />
);
