/*
 * Builds the sheets in which a country, a status or a number of countries is chosen. All take
 * their list from one provider, where a tap only marks an option and the form changes on
 * confirmation.
 */
import { close, onlyIf, open, pickerSheet, provider, tagged, tell } from '#lumora/builders';
import { closes } from './parts';
import { text } from './texts';

const picker = provider('TaxPicker');

const list = {
  header: closes,
  entry: onlyIf(picker.isPicking, open('lvq-pg-crs-start')),
  options: picker.options,
  onPick: tell(picker.pick),
};
/**
 * Writes the choice first and closes the sheet after it.
 */
const confirm = tell(picker.confirm, { then: close() });
/**
 * A choice taken back also counts, so an emptied field can be confirmed.
 */
const enabled = { enabled: picker.hasPicked };

export const country = pickerSheet({
  ...list,
  titleFrom: picker.countryTitle,
  tag: picker.trackStateCRSCountrySiteCat,
  search: {
    label: text.Txt_CRS_TaxationDetail_Search,
    cancel: text.Txt_CRS_TaxationDetail_Cancel,
    clear: text.Txt_CRS_TaxationDetail_Clear_a11y,
  },
  noResult: text.Txt_CRS_TaxationDetail_NO_Country_Error,
  footer: [text.Txt_CRS_Choose_Btn, confirm, enabled],
});

export const status = pickerSheet({
  ...list,
  title: text.Txt_CRS_TaxDeclaration_Residiental_HEAD,
  footer: [text.Txt_CRS_Choose_Btn, tagged(picker.trackActionCRSStatusSiteCat, confirm), enabled],
});

export const count = pickerSheet({
  ...list,
  title: text.Txt_CRS_TaxationDetail_No_of_Country_Head,
  onClosed: tagged(picker.trackActionCRSTaxDetailsCancelSiteCat),
  footer: [text.Txt_CRS_Choose_Btn, tagged(picker.trackActionCRSTaxDetailsSiteCat, confirm), enabled],
});
