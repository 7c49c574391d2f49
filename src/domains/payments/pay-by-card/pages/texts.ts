import { textsIn } from '#lumora/builders';
import setUpContent from '../texts/pay-by-card-set-up.en.json';
import content from '../texts/postlogin.en.json';

const setUp = textsIn('pay-by-card-set-up', setUpContent);

export const text = setUp('TollwayPages');
export const startText = setUp('TollwaySetup_050');
export const payeeText = setUp('TollwaySetup_055');
export const helpText = setUp('TollwaySetup_060');
export const recipientText = setUp('TollwaySetup_200');
export const groupText = setUp('TollwaySetup_205');
export const bankText = setUp('TollwaySetup_210');
export const purposeText = setUp('TollwaySetup_220');
export const amountText = setUp('TollwaySetup_300');
export const cardText = setUp('TollwaySetup_400');
export const daysText = setUp('TollwaySetup_500');
export const instalmentsText = setUp('TollwaySetup_505');
export const reviewText = setUp('TollwaySetup_600');
export const resultText = setUp('TollwaySetup_700');
export const refusedText = setUp('TollwaySetup_920');
export const feeText = setUp('TollwaySetup_Fees');
export const rewardText = setUp('TollwaySetup_Rewards');

const manage = textsIn('postlogin', content);

export const listText = manage('TollwayManage_100');
export const instructionText = manage('TollwayManage_110');
export const cancelledText = manage('TollwayManage_700');
export const notCancelledText = manage('TollwayManage_900');
