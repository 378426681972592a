import { useState } from "react";
import { ApiUrl } from "~/core/api-url";
import { request } from "~/data/http/request";
import { installAccount } from "~/data/session";

export function SignInScreen() {
  const [mobile, setMobile] = useState("+989120000001");
  const [otp, setOtp] = useState("");
  const send = () =>
    request({ method: "post", url: ApiUrl.loginMobileNumber(), body: { mobile }, read: () => true });
  const check = async () => {
    const token = await request({
      method: "post",
      url: ApiUrl.loginFetchActivities(),
      body: { mobile, otp, firebaseToken: null },
      reportStatus: "never",
      read: (reply) => (reply.json as { jwtToken: string }).jwtToken,
    });
    if (token) await installAccount(token, "", () => {});
  };
  return (
    <div>
      <input aria-label="Number" value={mobile} onChange={(e) => setMobile(e.target.value)} />
      <button type="button" onClick={send}>
        Send
      </button>
      <input aria-label="Code" value={otp} onChange={(e) => setOtp(e.target.value)} />
      <button type="button" onClick={check}>
        Check
      </button>
    </div>
  );
}
