import type { SiteCatalystData } from '#core/domains/meta-event';
import { area, click, view } from '../shared/discovery-tags';
import { partnerClick, productPage } from '../shared/partner-tags';

export const views = {
  speak: view('Speak With Us', 'Speak with us', {
    service_name: 'Investment:Discovery',
    service_type: 'Investment:Discovery-Speak with us:Non-Financial',
    self_serv: 'start',
  }),
  preferredTime: view('Speak with us|Preferred Time', 'Preferred Time', {
    site_section4: `${area}|Speak with us|`,
  }),
};

type Clicks = Readonly<Record<'cancel' | 'send', SiteCatalystData>>;

const inGeneral: Clicks = {
  cancel: click(`${area}|Speak with us`, ['Speak with us:Cancel', 'Button', 'Middle']),
  send: click(`${area}|Speak with us`, ['Speak with us:Send Contact Form', 'Button', 'Middle']),
};

interface Buttons {
  readonly Btn_Cancel: string;
  readonly Btn_Send: string;
}

/** Two of the partner's products have pages of their own, which the talk belongs to. */
export function clicksOf(contentId: string | undefined, product: string, buttons: Buttons): Clicks {
  const page = `${productPage(product)}|Speak with us-start`;
  if (contentId === 'HEALTHQUOTE') {
    const sent = 'submit|Button|Footer';
    return {
      cancel: partnerClick(page, ['cancel', 'Button', 'Footer']),
      send: partnerClick(page, ['submit', 'Link', 'Footer'], { page_inter: sent, action: sent }),
    };
  }
  if (contentId === 'INCOMEGUARD')
    return {
      cancel: partnerClick(page, [buttons.Btn_Cancel, 'Button', 'Footer']),
      send: partnerClick(page, [buttons.Btn_Send, 'Button', 'Footer']),
    };
  return inGeneral;
}
