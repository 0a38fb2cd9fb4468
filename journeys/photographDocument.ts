import type { Hand } from './hand';

/** Zoe sets up her account, and shows with a photo of her passport who she is. */
export async function photographDocument({ logIn, press, see, photographDocument: photograph, takePicture }: Hand): Promise<void> {
  await logIn('zoe@example.com');
  await press('Start');
  await press('Next');
  await press('international_passport');
  await photograph();
  await takePicture('photo');
  await press('confirm-document');
  await see('Checking your documents');
}
