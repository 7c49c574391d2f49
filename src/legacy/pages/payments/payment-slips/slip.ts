/** The slip: a bar code that the phone draws, and can keep among its photos. */
import { lifeOfPage } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { question } from '#legacy/runtime/device/question';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { tell } from '#legacy/runtime/launch/phone-app';
import { Sandbox } from '#legacy/runtime/page/hub';
import { showRefusal } from '#legacy/runtime/steps/send';
import { showEnd } from '#legacy/runtime/steps/show-steps';
import { elementWithId } from '#legacy/toolkit/elements';
import { paymentTexts } from '../shared/texts';
import { page, road, type Slip } from './road';
import renderSlip from './slip.hbs';
import { texts } from './texts';

const drawing = question<string>();
new Sandbox().startListening(lifeOfPage, {
  generateBarcodeCallback: ([picture]: [string]) => drawing.settle(picture),
});

const picture = () => elementWithId('payslip-picture', HTMLImageElement);

/** What was entered gives way to the slip. Without its number there is none. */
export function showSlip({ barcode, cardName, amount, currency }: Slip): void {
  if (!barcode) return showRefusal({});
  const facts = [
    { label: texts.card, value: cardName },
    { label: paymentTexts.amount, value: showMoney(amount, currency) },
    // In groups, for who reads it out.
    { label: texts.barcodeNumber, value: barcode.replace(/.{4}(?=.)/g, '$& ') },
  ];
  showEnd(page, renderSlip({ facts }));
  road.scope.during(drawing.ask(bridge.generateBarcode, barcode)).then(
    (drawn) => {
      const image = picture();
      if (image) Object.assign(image, { src: drawn, hidden: false });
      document.getElementById('payslip-save')?.removeAttribute('hidden');
    },
    () => say(texts.readOut),
  );
}

const say = (text: string) => document.getElementById('payslip-how')?.replaceChildren(text);

/** The phone doesn't answer. */
export function savePicture(): void {
  tell(() => bridge.savePaySlipImageNative?.(picture()?.src ?? '', texts.paymentSlip));
  say(texts.seePhotos);
}
