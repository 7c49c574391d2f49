/** One template: what it says, and what can be done with it. */
import { fillInName } from '#base/text';
import { listedOrNone } from '#base/told';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { paymentTexts } from '../shared/texts';
import renderDetails from './details.hbs';
import { amountOf, showLanding } from './landing';
import { page, road, screen, templatesIn } from './road';
import { isOn } from './settings';
import { texts } from './texts';

/**
 * The pressed element names its template in `data-template`. If the landing has none with that id,
 * the page stays as it is.
 */
export function showDetails({ dataset }: HTMLElement): void {
  const { landing, flowData } = road.state;
  const template = templatesIn(landing).find(({ templateId }) => templateId === dataset['template']);
  if (!template) return;
  // Kept for the steps that follow: `askToDelete` and `editTemplate` take the template from here.
  flowData.template = template;
  const facts = [
    { label: paymentTexts.amount, value: amountOf(template) },
    { label: paymentTexts.to, value: template.PAYEENAME },
    { label: texts.number, value: template.accountNumber },
    { label: texts.bank, value: template.bankName },
    { label: texts.purpose, value: template.purpose },
  ];
  // Each action depends on a setting of its own, so a template can be open to change but not to
  // deletion, or the reverse.
  const [canEdit, canDelete] = [isOn('editTmplEnabled'), isOn('deleteTmplEnabled')];
  showSteps(page, renderDetails({ template, facts, canEdit, canDelete }));
}

export function askToDelete(): void {
  const { flow, flowData, landing } = road.state;
  // Read when the question is asked, so the template that is deleted is the one the popup names.
  const { templateId = '', templateName = '' } = flowData.template ?? {};
  const remove = () =>
    follow(
      flow.submit({
        ...bankStep(screen, 'deleteTemplate', { templateId }),
        viewmode: 'popup',
        whereToLook: texts.whereToLookTemplates,
        isWhole: true,
      }),
      ({ templates }) => {
        // Stands in where the reply brings no list: of a, b and c, with b deleted, a and c remain.
        // An empty list from the bank still counts as its answer, since `??` passes over only null
        // and undefined.
        const others = listedOrNone('templateId', landing.templates).filter(
          (one) => one.templateId !== templateId,
        );
        // All else is as it was.
        showLanding({ ...landing, templates: templates ?? others }, 'reverse');
      },
    );
  showPopup({
    popupid: 'pnttDeleteTemplatePopup',
    heading: fillInName(texts.confirmDelete, { template: templateName }),
    content: texts.deleteNote,
    leftLabel: commonTexts.cancel,
    rightLabel: texts.delete,
    // Nothing is sent before this button is pressed; the deletion is handed to `cancelPopup` as
    // what comes after.
    rightBtnFunc: () => cancelPopup(() => void remove()),
  });
}
