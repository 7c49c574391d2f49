/** What several pages of the form have. */
import { block, call, type Methods, open, provider, tell, wayOut } from '#lumora/builders';
import type { TaxCertificationFdm } from './provider';
import { text } from './texts';

type Tax = Methods<TaxCertificationFdm>;

/** Of a sheet. */
export const closes = wayOut(text.Txt_CRS_close_a11y);

/** Opens the list that fills the field. */
export const pickFrom = call(
  provider('TaxPicker').beginPicking,
  {
    country: open('lvq-pg-crs-country'),
    status: open('lvq-pg-crs-status'),
    count: open('lvq-pg-crs-count'),
  },
  { kv: true },
);

/** Something that the customer has to agree to before he goes on. */
export const tick = (
  title: string,
  from: Tax['getDeclarationAckAcceptanceeData'],
  on: Tax['gettDeclarationAckFooterBtnStatus'],
  when?: Tax['isDeclared'],
) =>
  block('v2-label-icon-group', {
    from,
    when,
    set: { isCheckbox: true, title, titleVariation: 'small-normal' },
    on: { checkboxChanged: tell(on) },
  });
