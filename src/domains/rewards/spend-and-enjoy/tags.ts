import type { SiteCatalystData } from '#core/domains/meta-event';

const name = 'Spend and Enjoy';

export const typeShown = (type: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `MobileApp|Lumora|${name}:${type}`,
    site_name: 'Offers',
    site_section1: 'MobileApp|',
    site_section2: 'MobileApp|Lumora|',
    pagecat: 'wesl account services',
    flow_name: name,
    flow_step_num: `${name}:${type}`,
  },
});

function click(type: string, button: string, control: string): SiteCatalystData {
  const page = `MobileApp|Lumora|${name}:${type}|Offer Detail`;
  return {
    overwriteData: {
      evarPageName: page,
      site_name: 'Offers',
      cta_name: `Offer Detail:${button}`,
      cta_type: control,
      cta_position: 'Bottom',
      cta_clicks: 'Click',
      page_inter: `Offer Detail:${button}|${control}|Bottom`,
    },
    action: page,
  };
}

export const unlocked = click('Available', 'Unlock', 'Button');
export const termsOpened = (type: string): SiteCatalystData => click(type, 'Terms and Conditions', 'Link');
