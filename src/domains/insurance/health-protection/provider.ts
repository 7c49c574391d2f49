import { CoverProvider } from '../shared/cover-provider';
import { planChosen } from './tags';
import { text } from './texts';

/** Sells protection against severe illnesses. */
export class SylvetFdm extends CoverProvider {
  protected readonly group = 'healthProtection';
  protected readonly pages = 'sylvet';
  private readonly text = this.texts(text);

  getSylvetProceedPaymentSiteCatalyst = () =>
    planChosen(this.text.Hdr_Product, this.road.need('plan').planName);
}
