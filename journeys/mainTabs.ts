import type { Hand } from './hand';

/** Ada looks at every tab and goes to her ISA. She is still there when the phone has ended the app; then she logs out. */
export async function mainTabs({ logIn, press, see, seeNoMore, goBack, startAnew, takePicture }: Hand): Promise<void> {
  await logIn();
  await see('Cadence Robotics');
  await takePicture('home');
  for (const [tab, content] of [
    ['equity-portfolio', 'Steady growth'],
    ['search', 'search-field'],
    ['social', 'create-post-button'],
    ['more', 'manage-funds'],
    ['home', 'account-value'],
    ['cards', 'get-card'],
  ] as const) {
    await press(`tab-button-${tab}`);
    await see(content);
    await takePicture(tab);
  }

  await goBack();

  await press('account-header-logo-button');
  await press('own-account-item-ISA');
  await seeNoMore('own-account-item-ISA');
  await see('Stocks ISA');
  await startAnew();
  await see('Stocks ISA');
  await see('account-value');

  await press('tab-button-more');
  await press('settings');
  await press('log-out-button');
  await press('Yes');
  await see('E-mail');
  await startAnew();
  await see('E-mail');
}
