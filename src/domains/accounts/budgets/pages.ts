/*
 * Lays out the monthly budget: a form for the total and its categories, a sheet to pick a
 * category, a page for its amount, and sheets and pages for what may follow. Changes to categories
 * stay in the provider's state until the month page sends the whole budget at once. The category
 * pages test on entry that there is something to work on, with the month page as the alternative.
 */
import {
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  resultPage,
  section,
  tell,
  unavailablePage,
  wayOut,
  ways,
} from '#lumora/builders';
import { categoriesText, text } from './texts';

const pfm = provider('Pfm');
const start = open('lvq-pg-budgets-month');
/**
 * Follows selectCategory in both places, whether a row of the month or a new category was tapped,
 * so the amount page knows what it edits.
 */
const chooseAmount = open('lvq-pg-budgets-amount');

export const month = formPage({
  title: text.Hdr_monthly_budget,
  entry: call(pfm.begin, { begun: enter, error: open('lvq-pg-budgets-unavailable') }),
  intro: text.Txt_Intro,
  fields: [
    field(text.Lbl_Total, pfm.totalField, tell(pfm.enterTotal), { kind: 'amount' }),
    section({}, [
      heading(text.Hdr_categories),
      paragraph(text.Txt_NoCategory, { when: pfm.hasNoCategory }),
      ways(pfm.getCategoryBudgetList, tell(pfm.selectCategory, { then: chooseAmount })),
      details(pfm.remaining),
      block('v2-button', {
        from: into('isEnabled', pfm.canAdd),
        set: {
          text: text.txt_addcategorybtn,
          icon: text.cat_icon_name,
          buttonVariation: 'secondary-block',
        },
        on: { buttonClicked: open('lvq-pg-budgets-categories') },
      }),
    ]),
  ],
  submit: [
    text.Btn_Save,
    call(pfm.save, {
      saved: open('lvq-pg-budgets-saved'),
      refused: open('lvq-pg-budgets-failed'),
      unknown: start,
    }),
    { enabled: pfm.canSave },
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Has the same condition as the button that opens it: some money and some category must be left.
 */
export const categories = pickerSheet({
  title: categoriesText.Txt_pfm_AddCat_Header,
  header: wayOut(categoriesText.Txt_pfm_close_a11y),
  entry: onlyIf(pfm.canAdd, start),
  options: pfm.getCatlist,
  onPick: tell(pfm.selectCategory, { then: chooseAmount }),
  search: { label: categoriesText.Lbl_Search },
});

/**
 * Setting an amount changes the plan but sends nothing. The link for removal is missing for a
 * category that has yet to get an amount.
 */
export const amount = formPage({
  titleFrom: pfm.categoryName,
  entry: onlyIf(pfm.hasCategory, start),
  fields: [field(text.Lbl_Amount, pfm.amountField, tell(pfm.enterAmount), { kind: 'amount' })],
  blocks: [button(text.Btn_Remove, open('lvq-pg-budgets-remove'), { look: 'link', when: pfm.isInBudget })],
  submit: [text.Btn_Set, tell(pfm.setAmount, { then: back }), { enabled: pfm.hasAmount }],
});

/**
 * Mind the text keys: delete_category_ok is on the button that cancels, delete_category_confirm on
 * the one that removes.
 */
export const remove = confirmSheet({
  title: text.delete_category_error_title,
  entry: onlyIf(pfm.isInBudget, start),
  intro: text.delete_category_error_message,
  confirm: [
    text.delete_category_confirm,
    tell(pfm.deletePfmCategory, { then: close(1, back) }),
    { look: 'negative' },
  ],
  cancel: [text.delete_category_ok, close()],
});

export const failed = errorSheet({ title: text.Hdr_Failed, message: text.Txt_Failed });

export const saved = resultPage({
  title: text.Hdr_Saved,
  entry: onlyIf(pfm.isSaved, start),
  message: text.Txt_Saved,
  details: pfm.summary,
  done: [text.Btn_Done, leave],
});
