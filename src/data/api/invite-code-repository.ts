import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { record, text } from "../record";

const InviteCode = record({ inviteCode: text });

export const inviteCodeRepository = {
  /** The code of the campaign that led to this device, if any. */
  getInviteCode: async (): Promise<string | null> => {
    const reply = await request({
      url: ApiUrl.campaignCode(),
      reportStatus: "never",
      storeCookie: "never",
      read: as(InviteCode),
    });
    return reply?.inviteCode ?? null;
  },
};
